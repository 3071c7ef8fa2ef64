import { setTimeout as pause } from 'node:timers/promises';
import type { Platform, Step } from '../contracts';
import { Aftermath, FETCHED } from '../documents/aftermath';
import { LookedUp } from '../door/looked-up';
import { countedForNobody } from '../fairness/quota';
import { turnOf } from '../fairness/turns';
import { clear, CLEARING, type Remains } from '../rules/documents/remains';

type Stores = Pick<Platform, 'documents' | 'realtime'>;

/** How soon it is tried again after that has failed, in milliseconds. */
const AGAIN = 10_000;

/**
 * Clears away what people have deleted and was too much for one step, each in their own line. What is left is noted with
 * each piece, and each note is worked on once: so it goes on where another server has ended. Returns its own end.
 */
export function clearAway(stores: Stores): () => void {
  let isOver = false;
  const work = async (id: string, by: string) => {
    await turnOf(by);
    while (!isOver)
      try {
        return await clearSome(stores, `${CLEARING}/${id}`);
      } catch (error) {
        if (!isOver) console.error(`What ${by} has deleted isn't cleared away yet:`, error);
        await pause(AGAIN, undefined, { ref: false });
      }
  };
  const end = stores.documents.watch({ collection: CLEARING }, (_, changed) => {
    for (const [id, left] of changed) if (left) void work(id, String(left.by));
  });
  return () => {
    isOver = true;
    end();
  };
}

const clearSome = ({ documents, realtime }: Stores, place: string): Promise<void> =>
  countedForNobody(() => documents.step((step) => clearIn(step, realtime, place)));

async function clearIn(step: Step, realtime: Stores['realtime'], place: string): Promise<void> {
  const left = await step.get(place);
  if (!left) return;
  const there = new LookedUp(step, realtime);
  const done = await there.judge(() => {
    const aftermath = new Aftermath(there, FETCHED);
    clear(place, left as unknown as Remains, aftermath);
    return aftermath.written;
  });
  for (const [path, fields] of done)
    if (fields) step.set(path, fields);
    else step.remove(path);
}
