import { isReadAtDoor, isWrittenAtDoor } from '../../../src/catalogue';
import type { Caller, Json } from '../../contracts';
import type { Request } from '../documents/types';
import type { Family, WriteAccess } from './family';
import { eventFeed, roomFeed, userFeed } from './notifications';
import { chats, emojis, talk, userChat } from './chats';
import { attendance } from './attendance';
import { acted } from './acted';
import { inHand } from './in-hand';
import { gallery, mural, nfts } from './pictures';
import { presence, report } from './reports';
import { push } from './push';
import { channels, topics } from './topics';

/** The rules of every path, by its first name. A path that is not here is closed to everybody. */
const families = new Map<string, Family>([
  ['user_notifications', userFeed],
  ['room_notifications', roomFeed],
  ['event_notifications', eventFeed],
  ['chatOnRoom', chats],
  ['talk', talk],
  ['eventQuestions', chats],
  ['userChat', userChat],
  ['event_emojis', emojis],
  ['userGallery', gallery],
  ['eventImages', mural],
  ['nfts', nfts],
  ['roomLog', presence],
  ['roomUserDailyPresence', report],
  ['roomReport', report],
  ['eventReport', report],
  ['attendance', attendance],
  ['inHand', inHand],
  ['acted', acted],
  ['topics', topics],
  ['channels', channels],
  ['push', push],
]);

export const hasRule = (path: string): boolean => families.has(path.split('/')[0]!);
/** Enough for any one record: pictures and sounds are files, and records only name them. */
const usualSize = 32_000;

export interface RealtimeRules {
  mayRead(caller: Caller | undefined, way: readonly string[]): boolean;
  mayWrite(caller: Caller | undefined, way: readonly string[], value: unknown): boolean;
  /** Most that one write there may weigh, in characters of its JSON. */
  largestAt(way: readonly string[]): number;
}

/** `read` looks into the realtime store itself, `asking` into the documents, where it stands who administers what. */
export function createRealtimeRules(
  read: (way: readonly string[]) => Json,
  asking: (caller: Caller) => Request,
): RealtimeRules {
  const ask = (caller: Caller | undefined, way: readonly string[], value?: unknown) => {
    const family = way[0] === undefined ? undefined : families.get(way[0]);
    if (!family || !caller) return undefined;
    const access: WriteAccess = {
      ...asking(caller),
      way: way.slice(1),
      caller,
      value,
      read,
      // Only when a rule needs it: the door fetches it from elsewhere.
      get stored() {
        return read(way);
      },
    };
    return { family, access };
  };
  return {
    largestAt: (way) => families.get(way[0] ?? '')?.largest ?? usualSize,
    mayRead: (caller, way) => {
      const asked = ask(caller, way);
      return asked ? asked.family.read(asked.access) : false;
    },
    mayWrite: (caller, way, value) => {
      const asked = ask(caller, way, value);
      return asked ? asked.family.write(asked.access) : false;
    },
  };
}

/** What is left to a store with a door beside it. */
export const besideDoor = (rules: RealtimeRules): RealtimeRules => ({
  ...rules,
  mayRead: (caller, way) => !isReadAtDoor(way.join('/')) && rules.mayRead(caller, way),
  mayWrite: (caller, way, value) => !isWrittenAtDoor(way.join('/')) && rules.mayWrite(caller, way, value),
});
