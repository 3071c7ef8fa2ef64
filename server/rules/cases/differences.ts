import { isDeepStrictEqual } from 'node:util';
import type { Fields } from '../../contracts';
import { mayRead, mayWrite, read, type Asked } from './asking';
import { hidden, reads, steps, tooHeavy, writes } from './documents';
import { documentsThere } from './world';

export interface Played extends Asked {
  /** Puts documents back as they were, past all rules; undefined is none. */
  restore(documents: Record<string, Fields | undefined>): Promise<unknown>;
  /**
   * Where the hosted store keeps what strangers must not see of a document; undefined where they may see all. Our own store
   * has no such places.
   */
  restOf?(path: string): string | undefined;
}

interface Try {
  what: string;
  who: string;
  should: boolean;
  is(): Promise<boolean>;
  /** The collection in which something changes. */
  family?: string;
}

/** On what stands in these the other cases depend. */
const decisive = [
  'events',
  'companies',
  'company-workers',
  'maps',
  'rooms',
  'roomObjects',
  'user-container',
  'userRoomView',
];
/** What pages tell the hosted store themselves. It takes no other writes of theirs: those go through the door. */
const writtenThere = ['userPosition', 'userFollows', 'userFollowing'];
const familyOf = (path: string) => path.split('/')[0]!;
/** So many are asked at once. */
const lanes = 16;

/** Plays all cases of access on a store in which the small world stands. Gives those that end otherwise, in words. */
export async function differences(store: Played): Promise<string[]> {
  const found: string[] = [];
  const play = async ({ what, who, should, is }: Try) => {
    const may = await is();
    if (may !== should) found.push(`${what}: "${who}" ${may ? 'may' : 'may not'}`);
  };
  const inTurn = async (tries: readonly Try[]) => {
    for (const one of tries) await play(one);
  };
  const together = (groups: readonly Try[][]) => Promise.all(groups.map(inTurn));
  const tries = [...writing(store), ...reading(store)];
  // What is refused changes nothing, as little as reading does.
  const changing = tries.filter(({ should, family }) => should && family);
  const quiet = tries.filter((one) => !changing.includes(one));
  await together(Array.from({ length: lanes }, (_, lane) => quiet.filter((_, at) => at % lanes === lane)));

  await inTurn(changing.filter(({ family }) => decisive.includes(family!)));
  const others = changing.filter(({ family }) => !decisive.includes(family!));
  const families = new Set(others.map(({ family }) => family));
  await together([...families].map((family) => others.filter((one) => one.family === family)));
  return found;
}

function writing(store: Played): Try[] {
  const takesDoor = (path: string) => store.restOf !== undefined && !writtenThere.includes(familyOf(path));
  const all = [...writes, ...tooHeavy].flatMap(([what, path, change, may, mayNot, door = []]) => {
    const alone = takesDoor(path) ? [] : may.filter((who) => !store.restOf || !door.includes(who));
    return [...may, ...mayNot].map((who) => ({
      what,
      who,
      should: alone.includes(who),
      changes: [[path, change] as const],
    }));
  });
  const together = steps.flatMap(([what, changes, may, mayNot]) => {
    const isClosed = changes.some(([path]) => takesDoor(path));
    return [...may, ...mayNot].map((who) => ({
      what,
      who,
      should: !isClosed && may.includes(who),
      changes,
    }));
  });
  return [...all, ...together].map(({ changes, ...one }) => ({
    ...one,
    family: familyOf(changes[0]![0]),
    async is() {
      const is = await mayWrite(store, one.who, changes);
      const before = changes.map(([path]) => [path, documentsThere[path]]);
      if (is) await store.restore(Object.fromEntries(before));
      return is;
    },
  }));
}

function reading(store: Played): Try[] {
  const whole = reads.flatMap(([path, may, mayNot]) =>
    [...may, ...mayNot].map((who) => ({
      what: `read ${path}`,
      who,
      should: may.includes(who),
      is: () => mayRead(store, who, path),
    })),
  );
  const parts = hidden.flatMap(([path, field, sees, seesNot]) =>
    [...sees, ...seesNot].map((who) => ({
      what: `read ${field} of ${path}`,
      who,
      should: sees.includes(who),
      is: () => isShown(store, who, path, field),
    })),
  );
  return [...whole, ...parts];
}

const valueAt = (fields: Fields | undefined | false, field: string): unknown =>
  field.split('.').reduce<unknown>((held, name) => (held as Fields | undefined)?.[name], fields || undefined);

async function isShown(store: Played, who: string, path: string, field: string): Promise<boolean> {
  const shown = await read(store, who, path);
  if (!shown) throw new Error(`${path} isn't shown to "${who}" at all.`);
  const place = store.restOf?.(path);
  const rest = place !== undefined && (await read(store, who, place));
  const value = valueAt(documentsThere[path], field);
  return [shown, rest].some((part) => isDeepStrictEqual(valueAt(part, field), value));
}
