import { afterEach, expect, test, vi } from 'vitest';
import type { NpcDialog, NpcQuestion } from '../npc';
import {
  BACK,
  Conversation,
  inLanguage,
  manners,
  moveOn,
  nodeAt,
  openTalk,
  settledIn,
  stillOpen,
  turnedAway,
} from '.';

/**
 * The answer repeats the question with an exclamation mark, so the line on screen tells which
 * choice was taken. Ids are 1 unless given, so they don't tell nodes apart.
 */
const node = (question: string, more: Partial<NpcQuestion> = {}): NpcQuestion => ({
  id: 1,
  question,
  answer: `${question}!`,
  ...more,
});

/**
 * Order matters: `goto` counts along the opening list, and `questions.6` below is the quiz. "zero"
 * has a link beside `goto: 0`, which shows that 0 is no jump.
 */
const npc: NpcDialog = {
  id: 'ana',
  welcome: 'Olá',
  thumbnail: 'ana.png',
  questions: [
    node('film', { stream: 'film.mp4' }),
    node('deeper', { questions: [node('leaf'), node('up', { id: -1 })] }),
    node('jump', { goto: 1 }),
    node('zero', { goto: 0, link: 'shop' }),
    node('end', { noBack: true, thumbnail: 'end.png' }),
    node('lost', { link: 'nowhere' }),
    node('quiz', { writTest: { group: 'q', job: 0 } }),
  ],
  shop: [node('bread')],
};

const at = (talk: ReturnType<typeof openTalk>, question: string) =>
  talk.choices.find((choice) => choice.node.question === question)!;
const paths = (talk: ReturnType<typeof openTalk>) => talk.choices.map((choice) => choice.at);

test.each([
  ['deeper', ['questions.1.questions.0', 'questions.1.questions.1']],
  ['zero', ['shop.0', BACK]],
  ['end', []],
  ['lost', [BACK]],
])('after "%s" come the right choices', (question, next) => {
  const talk = openTalk(npc, 'film.mp4');
  const after = moveOn(npc, talk, at(talk, question));
  expect(after.line).toBe(`${question}!`);
  expect(paths(after)).toEqual(next);
  // The added way back stands in no record, so `nodeAt` can't find it.
  for (const choice of after.choices)
    if (choice.at !== BACK) expect(nodeAt(npc, choice.at)).toBe(choice.node);
});

test('a jump counts in the list on screen, and the way back brings everything', () => {
  const before = structuredClone(npc);
  const talk = openTalk(npc);
  // The path keeps the record's index, but places are counted after the film is left out: "deeper"
  // is 0 and "jump" is 1.
  expect(paths(talk)[0]).toBe('questions.1');
  // Without the film, the second line on screen is the jump itself, which has no list.
  const jumped = moveOn(npc, talk, at(talk, 'jump'));
  expect(paths(jumped)).toEqual([BACK]);
  // Going back begins without the filter for films, so seven choices come where the opening had
  // six.
  expect(paths(moveOn(npc, jumped, jumped.choices[0]!))).toHaveLength(npc.questions.length);
  expect(npc).toEqual(before);
});

test('paths from outside name nodes and nothing else', () => {
  for (const path of [
    '',
    'welcome',
    'questions',
    'questions.99',
    'questions.0.answer',
    '__proto__.0',
    'back',
  ])
    expect(nodeAt(npc, path)).toBeUndefined();
});

test('only who has the job is spoken to', () => {
  const gated = { ...npc, writTest: { group: 'q', job: 1, onFail: 'Volte depois.' } };
  expect(turnedAway(gated, undefined)).toMatchObject({ line: 'Volte depois.', choices: [] });
  // The gate asks for index 1, and this list ends at 0: another job of the same quest doesn't open
  // it.
  expect(turnedAway(gated, { jobs: [{ id: 0, kind: 'quis', name: '' }] })).toBeDefined();
  expect(turnedAway(npc, undefined)).toBeUndefined();
});

afterEach(() => vi.useRealTimers());

test('a quest that never answers neither stops the talk nor keeps the user in it', async () => {
  vi.useFakeTimers();
  // This promise never settles, so nothing but the clock can bring the talk further.
  const effects = vi.fn(() => new Promise<boolean>(() => undefined));
  const talk = new Conversation(npc, manners.dialog, { effects, go: vi.fn() });
  expect(talk.mayLeave).toBe(false);
  void talk.choose(at(talk.talk, 'quiz'));
  // Chosen while the quiz still waits, this one is dropped: the effects run once, and the quiz's
  // answer comes in the end.
  void talk.choose(at(talk.talk, 'deeper'));
  expect(talk.talk.line).toBe('Olá');
  await vi.advanceTimersByTimeAsync(10_000);
  expect(talk.talk.line).toBe('quiz!');
  expect(effects).toHaveBeenCalledExactlyOnceWith('questions.6');
  await talk.choose(talk.talk.choices[0]!);
  expect(talk.mayLeave).toBe(true);
});

test('each place goes only the ways it knows', async () => {
  // It has both a teleport and a link, so each manner has to pick its own and leave the other.
  const door = node('go', {
    action: { id: 4, param: { x: 1, y: 2 } },
    trigger: { kind: 'openLink', param: { link: '/shop' } },
  });
  const ways = async (manner: keyof typeof manners) => {
    const go = vi.fn();
    const talk = new Conversation({ ...npc, questions: [door] }, manners[manner], {
      effects: vi.fn(async () => true),
      go,
    });
    await talk.choose(talk.talk.choices[0]!);
    return go.mock.calls.map(([step]) => step);
  };
  expect(await ways('dialog')).toEqual([{ to: 'place', x: 1, y: 2 }]);
  expect(await ways('popup')).toEqual([{ to: 'link', link: '/shop' }]);
});

test('a record is read in the reader’s language, and its ids stay', () => {
  // The second pair matches the id as well, so a translation of every string would turn "ana" into
  // "anna".
  const wording = [
    { pt: 'Olá', en: 'Hello' },
    { pt: 'ana', en: 'anna' },
  ];
  expect(inLanguage({ ...npc, wording }, 'en')).toMatchObject({ id: 'ana', welcome: 'Hello', wording });
  expect(inLanguage({ ...npc, wording }, 'es').welcome).toBe('Olá');
});

test('what is done need not be said again, and where it led stands in its place', () => {
  // "cedar" links to the list it stands in. Once it is settled, following its link must neither
  // run in circles nor offer "light" twice.
  const julian: NpcDialog = {
    ...npc,
    questions: [
      node('umbrella', { link: 'work', until: { group: 'q' } }),
      node('wood?'),
      node('learn', { writ: { writ: 'chair', job: 0 }, link: 'chair' }),
    ],
    chair: [node('built', { writTest: { group: 'chair', job: 0 } })],
    work: [
      node('no plank', { until: { group: 'q', job: 0 }, action: 'giveItem' }),
      node('cedar', { link: 'work', noBack: true, writTest: { group: 'q', job: 0 } }),
      node('light', { link: 'up', writTest: { group: 'q', job: 1 } }),
      node('later', { id: -1 }),
    ],
    up: [node('take me up', { until: { group: 'q', job: 2 } })],
  };
  const said = (done?: boolean[], hasGift = false) => {
    // Without `done` the map is empty, which stands for a user who isn't on the quest.
    const quests = new Map(done && [['q', { jobs: done.map((completed) => ({ completed })) }]]);
    const settled = settledIn(julian, quests, hasGift);
    const start = openTalk(julian);
    // Taken from the unfiltered opening, so the second list can be checked even where "umbrella"
    // itself is no longer said.
    const next = moveOn(julian, start, at(start, 'umbrella'));
    const texts = (talk: typeof start) =>
      stillOpen(julian, talk, settled).choices.map(({ node: { question } }) => question);
    return [texts(start), texts(next)];
  };
  const all = ['umbrella', 'wood?', 'learn'];
  // Whoever doesn't have the quest can't know of it, nor of what comes after.
  expect(said()).toEqual([all.slice(1), ['no plank', 'later']]);
  expect(said([false, false, false])).toEqual([all, ['no plank', 'cedar', 'light', 'later']]);
  // What he asked for isn't asked for again: one goes on at once with what is left.
  const others = all.slice(1);
  expect(said([false, false, false], true)).toEqual([
    ['cedar', 'light', ...others],
    ['cedar', 'light', 'later'],
  ]);
  // Job 0 settles both "no plank" and "cedar". "later" stays out of the opening, as it only leads
  // back.
  expect(said([true, false, false])).toEqual([
    ['light', ...others],
    ['light', 'later'],
  ]);
  expect(said([true, true, false])).toEqual([
    ['take me up', ...others],
    ['take me up', 'later'],
  ]);
  // Nothing is left of that list: the other questions are there as well.
  expect(said([true, true, true])).toEqual([
    ['wood?', 'learn'],
    ['wood?', 'learn'],
  ]);
});
