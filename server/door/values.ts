import { isReadAtDoor, isWrittenAtDoor } from '../../src/catalogue';
import type { Caller, Json, Platform } from '../contracts';
import { denied, invalid } from '../documents/errors';
import { isName, waysOf } from '../realtime/names';
import { checkPaths } from '../realtime/storage';
import { plant, RealtimeFault } from '../realtime/tree';
import { createRealtimeRules } from '../rules/realtime';
import { isRecord } from '../rules/realtime/family';
import type { Written } from '../rules/realtime/together';
import { LookedUp } from './looked-up';

type Stores = Pick<Platform, 'documents' | 'realtime'>;
type Way = readonly string[];

/**
 * Does in the realtime store what somebody may: reads at `path`, or puts what is in `set` there, or what is in `change`
 * under its names below it.
 */
export async function valuesFor(stores: Stores, caller: Caller | undefined, wish: unknown): Promise<Json> {
  if (!isRecord(wish) || typeof wish.path !== 'string') throw invalid('A value has a path.');
  const way = checked(waysOf(wish.path));
  // Nobody has the server fetch a whole family, with all rooms and people in it.
  if (way.length < 2) throw denied();
  const path = way.join('/');
  const { set, change } = wish as { set?: Json; change?: unknown };
  const judge = judgeOf(stores, caller);
  if (set !== undefined) {
    await judge.writing([[way, set]]);
    await stores.realtime.set(path, set);
  } else if (change !== undefined) {
    if (!isRecord(change)) throw invalid('A change names its values.');
    const below = (name: string) => checked([...way, ...waysOf(name)]);
    await judge.writing(Object.entries(change).map(([name, value]) => [below(name), value]));
    await stores.realtime.update(path, change as Record<string, Json>);
  } else {
    await judge.reading(way);
    return stores.realtime.get(path);
  }
  return null;
}

/** The hosted store keeps nothing deeper, nor under a longer path. */
const [deepest, longest] = [32, 768];

function checked(way: Way): Way {
  if (way.length < deepest && way.every(isName) && Buffer.byteLength(way.join('/')) <= longest) return way;
  throw invalid('The store has no such path.');
}

/** Throws where our own realtime store would refuse. What the hosted one judges by itself is left to it. */
function judgeOf({ documents, realtime }: Stores, caller: Caller | undefined) {
  const there = new LookedUp(documents, realtime);
  const rules = createRealtimeRules((way) => there.read(way), there.asking);
  return {
    async reading(way: Way): Promise<void> {
      if (!isReadAtDoor(way.join('/')) || !(await there.judge(() => rules.mayRead(caller, way))))
        throw denied();
    },
    async writing(values: readonly Written[]): Promise<void> {
      for (const [way, value] of values) {
        if (!isWrittenAtDoor(way.join('/'))) throw denied();
        checkForm(way, value);
        if (JSON.stringify(value).length > rules.largestAt(way)) throw invalid('The value is too large.');
      }
      if (!(await there.judge(() => rules.mayWrite(caller, values)))) throw denied();
    },
  };
}

function checkForm(way: Way, value: unknown): void {
  try {
    checkPaths(way.join('/'), plant(value, undefined, 0, way.length));
  } catch (error) {
    throw error instanceof RealtimeFault ? invalid(error.message) : error;
  }
}
