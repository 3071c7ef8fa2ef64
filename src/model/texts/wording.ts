import { copyOf } from '../merge';
import type { NpcDialog } from '../npc';

/** One text in the languages it was written in. */
export type Wording = Partial<Record<'pt' | 'es' | 'en', string>>;

/** Fields that people read. Ids, addresses and names of lists stay as they are. */
const READ = new Set([
  ...['welcome', 'question', 'answer', 'onFail', 'fail', 'onWritIncomplete', 'onWritComplete'],
  ...['name', 'description', 'onSuccess', 'onComplete', 'text', 'title', 'kindName'],
  ...['roomName', 'meetingName', 'meetingObjective', 'shortDescription'],
  ...['result', 'attractions', 'benefits', 'mission', 'values'],
]);

/** Things refer to a room's pictures and sounds by their names, so these are the same in every language. */
const KEPT = new Set(['wording', 'textures']);

type Wordings = readonly Wording[] | undefined;

function dictionaryOf(wordings: Wordings, language: string): Map<string, string> {
  const known = new Map<string, string>();
  for (const wording of wordings ?? []) {
    const said = wording[language as keyof Wording];
    if (said) for (const text of Object.values(wording)) known.set(text, said);
  }
  return known;
}

/** One text of a record, where it came by another way. */
export const saidIn = (wordings: Wordings, language: string, text: string): string =>
  dictionaryOf(wordings, language).get(text) ?? text;

/**
 * A record (what a character says, or a quest) in the reader's language, as far as its `wording` has it. The nodes
 * keep their places.
 */
export function inLanguage<R extends { wording?: readonly Wording[] }>(record: R, language: string): R {
  return record.wording?.length ? reword(copyOf({ ...record }), language) : record;
}

/** The same in the record itself: whoever holds it, or a part of it, reads the new words. */
export function reword<R extends { wording?: readonly Wording[] }>(record: R, language: string): R {
  const known = dictionaryOf(record.wording, language);
  const turn = (parent: Record<string, unknown>, field?: string): void => {
    for (const [name, value] of Object.entries(parent)) {
      const said = typeof value === 'string' && READ.has(field ?? name) && known.get(value);
      if (said) parent[name] = said;
      else if (typeof value === 'object' && value !== null && !KEPT.has(name))
        turn(value as Record<string, unknown>, Array.isArray(value) ? (field ?? name) : undefined);
    }
  };
  if (known.size) turn(record as Record<string, unknown>);
  return record;
}

/** Everything in a record that can be said in another language. */
export function readableTexts(value: unknown, field = ''): string[] {
  // What keys are called stays as it is, since locks know it, and is only shown in other words.
  if (typeof value === 'string') return READ.has(field) || field === 'key' ? [value] : [];
  if (Array.isArray(value)) return value.flatMap((entry) => readableTexts(entry, field));
  if (typeof value !== 'object' || value === null) return [];
  return Object.entries(value).flatMap(([name, inner]) => (KEPT.has(name) ? [] : readableTexts(inner, name)));
}

/** A character's record, spoken in this language. */
export const spokenIn = (npc: NpcDialog, language: string): NpcDialog => inLanguage(npc, language);
