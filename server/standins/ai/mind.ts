import { spokenIn } from '../../../src/model/npc-dialog';
import type { NpcDialog, NpcQuestion } from '../../../src/model/npc';
import type { Language } from '../../../src/model/user';
import { clock, lost, met, silent, sum, turns } from './small-talk';
import { folded, languageIn, likeness, subjectsOf } from './words';

export interface Said {
  role: 'user' | 'assistant';
  text: string;
}

/** From here on a question counts as being about a topic. */
const UNDERSTOOD = 0.45;

const MORE =
  /\b(mais|conta mais|continua|e depois|por que|mas|cuenta|sigue|y despues|por que|more|go on|and then|why|tell me more)\b/;
const NAME =
  /(?:me chamo|meu nome e|pode me chamar de|me llamo|mi nombre es|my name is|call me|i am called)\s+["“«]?(\p{L}+)/iu;

interface Topic {
  question: string;
  answer: string;
  /** What one can ask next. */
  below: Topic[];
}

/**
 * An answer out of the character's own record, in the language of the question: what its questions and answers say,
 * also those of lists that no choice leads to (`knowledge`). `said` ends with the question.
 */
export function answerAs(
  npc: NpcDialog | undefined,
  said: readonly Said[],
  now: Date,
  usual: Language = 'pt',
): string {
  const asked = said.filter(({ role }) => role === 'user').map(({ text }) => text);
  const question = asked.at(-1) ?? '';
  const before = () => languageIn(asked.slice(0, -1).reverse().join(' '));
  const language = languageIn(question) ?? languageByTopic(npc, question) ?? before() ?? usual;
  const told = said.filter(({ role }) => role === 'assistant').map(({ text }) => text);
  const you = asked.map(nameIn).findLast((name) => name);
  const record = npc && spokenIn(npc, language);
  const fill = (text: string) => speak(text, { name: record?.name ?? 'Ninguém', you });
  if (nameIn(question)) return met[language].replace('{you}', you!);

  const topics = record ? topicsOf(record) : [];
  const topic = bestOf(topics, question)?.topic;
  if (topic) return topic.answer;
  const plain = folded(question).replace(/['’]/g, '');
  const exact = exactAnswer(plain, language, now);
  if (exact) return exact;
  const next = MORE.test(plain) ? furtherOf(topics, told) : undefined;
  if (next) return next.answer;
  const turn = turns.find(({ when }) => when.test(plain));
  if (turn) return fill(pick(turn.says[language], told.length));
  const isKnown = ({ question: about, answer }: Topic) =>
    told.some((line) => line.includes(answer) || line.includes(about));
  const offer = topics.find((one) => !isKnown(one));
  if (!offer) return silent[language];
  return fill(pick(lost[language], told.length)).replace('{topic}', offer.question);
}

const pick = (lines: readonly string[], turn: number) => lines[turn % lines.length]!;

const speak = (text: string, { name, you }: { name: string; you: string | undefined }) =>
  text.replace('{name}', name).replace('{you}', you ? `, ${you}` : '');

function nameIn(text: string): string | undefined {
  const name = NAME.exec(text)?.[1];
  return name && name[0]!.toUpperCase() + name.slice(1);
}

/** Words that two languages share are told apart by what the character would answer. */
function languageByTopic(npc: NpcDialog | undefined, question: string): Language | undefined {
  if (!npc) return undefined;
  const scores = (['pt', 'es', 'en'] as const).map((language) => ({
    language,
    score: bestOf(topicsOf(spokenIn(npc, language)), question)?.score ?? 0,
  }));
  const [first, second] = scores.sort((a, b) => b.score - a.score);
  return first!.score > second!.score ? first!.language : undefined;
}

/** Every question that the record answers, from all of its lists. */
function topicsOf(record: NpcDialog): Topic[] {
  const all: Topic[] = [];
  const walk = (nodes: unknown): Topic[] =>
    (Array.isArray(nodes) ? (nodes as NpcQuestion[]) : []).flatMap((node) => {
      if (!node || typeof node.question !== 'string' || node.id === -1) return [];
      const below = walk(node.questions);
      if (!node.answer || promises(node)) return below;
      const topic = { question: node.question, answer: node.answer, below };
      all.push(topic);
      return [topic];
    });
  for (const [name, list] of Object.entries(record)) if (name !== 'wording') walk(list);
  return all;
}

/** Talking about it would not do it. */
const promises = ({ action, writ, writTest, writAssociation, trigger }: NpcQuestion): boolean =>
  !!(action || writ || writTest || writAssociation || trigger);

/** A question is about a few things, however long it is. */
const MOST_WORDS = 30;

/** Rare words say more about the subject than those that stand everywhere. */
function bestOf(topics: readonly Topic[], question: string): { topic: Topic; score: number } | undefined {
  const words = [...new Set(subjectsOf(question))].slice(0, MOST_WORDS);
  if (!words.length) return undefined;
  const places = placesOf(topics);
  /** How near each topic comes to each word. */
  const near = words.map((word) => {
    const found = new Map<Topic, number>();
    for (const [other, where] of places) {
      const alike = likeness(word, other);
      if (alike)
        for (const [topic, weight] of where)
          found.set(topic, Math.max(found.get(topic) ?? 0, alike * weight));
    }
    return found;
  });
  // A word that no answer knows says little about which one is meant.
  const weights = near.map(({ size }) => (size ? 1 / Math.log2(1 + size) : 0.5));
  const whole = weights.reduce((total, weight) => total + weight, 0);
  let best: { topic: Topic; score: number } | undefined;
  for (const topic of topics) {
    const points = near.reduce((total, found, at) => total + weights[at]! * (found.get(topic) ?? 0), 0);
    const score = points / whole;
    if (score >= UNDERSTOOD && score > (best?.score ?? 0)) best = { topic, score };
  }
  return best;
}

/** Each word with the topics in which it stands: in the question it counts more than in the answer. */
function placesOf(topics: readonly Topic[]): Map<string, Map<Topic, number>> {
  const places = new Map<string, Map<Topic, number>>();
  const note = (topic: Topic, text: string, weight: number) => {
    for (const word of subjectsOf(text)) {
      let where = places.get(word);
      if (!where) places.set(word, (where = new Map()));
      where.set(topic, Math.max(where.get(topic) ?? 0, weight));
    }
  };
  for (const topic of topics) {
    note(topic, topic.question, 1);
    note(topic, topic.answer, 0.6);
  }
  return places;
}

/** What follows on what was told last, or anything that was not told yet. */
function furtherOf(topics: readonly Topic[], told: readonly string[]): Topic | undefined {
  const isNew = ({ answer }: Topic) => !told.includes(answer);
  const last = topics.find(({ answer }) => answer === told.at(-1));
  return last?.below.find(isNew) ?? (last && topics.slice(topics.indexOf(last)).find(isNew));
}

const SIGNS = { '+': 'plus', '-': 'minus', x: 'times', '*': 'times', '/': 'over' } as const;

/** The time, and sums: what even a character without a record knows. */
function exactAnswer(plain: string, language: Language, now: Date): string | undefined {
  if (/\b(que horas|que hora|what time|horas sao)\b/.test(plain)) {
    const time = now.toLocaleTimeString(language, { hour: '2-digit', minute: '2-digit' });
    return clock[language].replace('{time}', time);
  }
  const [, a, sign, b] = /(\d{1,6})\s*([-+x*/])\s*(\d{1,6})/.exec(plain) ?? [];
  if (!a || !sign || !b) return undefined;
  const [left, right] = [Number(a), Number(b)];
  const results = { plus: left + right, minus: left - right, times: left * right, over: left / right };
  const result = results[SIGNS[sign as keyof typeof SIGNS]];
  if (!Number.isFinite(result)) return undefined;
  return sum[language].replace('{result}', result.toLocaleString(language, { maximumFractionDigits: 2 }));
}
