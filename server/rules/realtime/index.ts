import { isReadAtDoor, isWrittenAtDoor } from '../../../src/catalogue';
import type { Caller, Json } from '../../contracts';
import { MOST } from '../../fairness/many';
import type { Request } from '../documents/types';
import { nobody, type Family, type Tied, type WriteAccess } from './family';
import { eventFeed, roomFeed, userFeed } from './notifications';
import { chats, emojis, questions, readChats, talk, userChat } from './chats';
import { attendance } from './attendance';
import { acted } from './acted';
import { inHand } from './in-hand';
import { leftInHand } from './left-in-hand';
import { gallery, mural, nfts } from './pictures';
import { eventReport, presence, roomReport } from './reports';
import { push } from './push';
import { overlap, Together, type Written } from './together';
import { channels, topics } from './topics';

/** The rules of every path, by its first name. A path that is not here is closed to everybody. */
const families = new Map<string, Family>([
  ['user_notifications', userFeed],
  ['room_notifications', roomFeed],
  ['event_notifications', eventFeed],
  ['chatOnRoom', chats],
  ['talk', talk],
  ['eventQuestions', questions],
  ['userChat', userChat],
  ['readChats', readChats],
  ['event_emojis', emojis],
  ['userGallery', gallery],
  ['eventImages', mural],
  ['nfts', nfts],
  ['roomLog', presence],
  ['roomUserDailyPresence', roomReport],
  ['roomReport', roomReport],
  ['eventReport', eventReport],
  ['attendance', attendance],
  ['inHand', inHand],
  ['leftInHand', leftInHand],
  ['acted', acted],
  ['letIn', { read: nobody, write: nobody }],
  ['topics', topics],
  ['channels', channels],
  ['push', push],
]);

export const hasRule = (path: string): boolean => families.has(path.split('/')[0]!);
/** Enough for any one record: pictures and sounds are files, and records only name them. */
const usualSize = 32_000;

export interface RealtimeRules {
  mayRead(caller: Caller | undefined, way: readonly string[]): boolean;
  /** Whether somebody may write all of these values in one go: each beside what is stored, and beside the others. */
  mayWrite(caller: Caller | undefined, values: readonly Written[]): boolean;
  /** Most that one write there may weigh, in characters of its JSON. */
  largestAt(way: readonly string[]): number;
  /** Whose is what somebody writes there: mostly their own. */
  keeperOf(way: readonly string[], caller: Caller | undefined): Caller | undefined;
  /** Where values end with the connection that wrote them, with their families' names. */
  readonly tied: readonly Tied[];
}

/** `read` looks into the realtime store itself, `asking` into the documents, where it stands who administers what. */
export function createRealtimeRules(
  read: (way: readonly string[]) => Json,
  asking: (caller: Caller) => Request,
  isAlone = false,
): RealtimeRules {
  const ask = (caller: Caller | undefined, way: readonly string[], value?: unknown, around = read) => {
    // All places of a kind together are nobody's.
    const family = way.length < 2 ? undefined : families.get(way[0]!);
    if (!family || !caller) return undefined;
    const access: WriteAccess = {
      ...asking(caller),
      way: way.slice(1),
      caller,
      value,
      read: around,
      // Only when a rule needs it: the door fetches it from elsewhere.
      get stored() {
        return read(way);
      },
    };
    return { family, access };
  };
  return {
    largestAt: (way) => families.get(way[0] ?? '')?.largest ?? usualSize,
    keeperOf: ([family = ''], caller) =>
      caller && families.get(family)?.apart ? { ...caller, uid: `${caller.uid} apart` } : caller,
    tied: [...families].flatMap(([name, { tied }]) =>
      tied ? [{ ...tied, place: [name, ...tied.place] }] : [],
    ),
    mayRead: (caller, way) => {
      const asked = ask(caller, way);
      return asked ? asked.family.read(asked.access) : false;
    },
    mayWrite: (caller, values) => {
      if (values.length > MOST.together || overlap(values)) return false;
      const may = ([way, value]: Written, around?: typeof read) => {
        const asked = ask(caller, way, value, around);
        if (!asked) return false;
        const { family, access } = asked;
        return isAlone && family.alone ? family.alone(access) : family.write(access);
      };
      if (!values.every((one) => may(one))) return false;
      if (values.length < 2) return true;
      const all = new Together(values, read);
      // What goes leaves nothing behind that could be wrong.
      return values.every((one) => one[1] === null || all.beside(one[0], () => may(one, all.read)));
    },
  };
}

/** What is left to a store with a door beside it. */
export const besideDoor = (rules: RealtimeRules): RealtimeRules => ({
  ...rules,
  mayRead: (caller, way) => !isReadAtDoor(way.join('/')) && rules.mayRead(caller, way),
  mayWrite: (caller, values) =>
    !values.some(([way]) => isWrittenAtDoor(way.join('/'))) && rules.mayWrite(caller, values),
});
