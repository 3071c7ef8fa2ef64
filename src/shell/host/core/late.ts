import { untilLoaded } from '../../../backend/server-back';

/** Loads the file in which a feature answers. */
export type LoadAnswers = () => Promise<unknown>;

/** Where the world's messages come from; the others are the feeds of notices. */
export type Source = 'world' | 'user' | 'room' | 'roomOfEvent' | 'wholeEvent';

const late = new Map<string, LoadAnswers>();

/** What features answer once somebody asks for it. */
export function answerLater(source: Source, kinds: readonly string[], load: LoadAnswers): void {
  for (const kind of kinds) {
    const key = `${source}/${kind}`;
    if (late.has(key)) throw new Error(`Two features answer to "${kind}" (${source}).`);
    late.set(key, load);
  }
}

/** Loads the feature that answers to the kind, if there is one. */
export async function loadAnswer(source: Source, kind: string): Promise<void> {
  const load = late.get(`${source}/${kind}`);
  if (load) await untilLoaded(load);
}
