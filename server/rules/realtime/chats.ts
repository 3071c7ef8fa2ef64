import { isCall, isInCall } from '../../../src/model/chat';
import { Attempts } from '../../fairness/attempts';
import { isOwnName, mayTell } from '../../notices';
import { isSentAway } from '../documents/roles';
import { mayTakePart, roomOfTalk } from '../presence';
import {
  everyone,
  isNew,
  isOwnNew,
  isRecord,
  textAt,
  type Access,
  type Family,
  type WriteAccess,
} from './family';

/**
 * Nobody speaks in another's name, nor without end: everybody there reads it. To be asked last, since it counts, and the
 * door judges anew with each record that it has to fetch.
 */
function speaks(access: WriteAccess, depth: number): boolean {
  const { value, way, caller } = access;
  const { user, text } = value as { user?: unknown; text?: unknown };
  return (
    isOwnNew(access, depth, 'user._id') &&
    ['string', 'undefined'].includes(typeof text) &&
    isOwnName(isRecord(user) && user.name, access) &&
    mayTell(caller.uid, `chat ${way.slice(0, -1).join('/')}`)
  );
}

/** Whether it is about a room in whose conversation the caller may take part, or their own call. */
const isOfTheirs = (access: Access, name: string | undefined) =>
  name !== undefined &&
  (isCall(name) ? isInCall(name, access.caller.uid) : mayTakePart(access, roomOfTalk(access, name)));

/**
 * Messages of a room, of a conversation in it or of a place: `[room, key]`, `[room, link, key]`. Everybody who may take
 * part there reads them; nobody writes in another's name or changes what was said.
 */
export const chats: Family = {
  // Some read all that was said there.
  largest: 5000,
  read: (access) => isOfTheirs(access, access.way[0]),
  write: (access) =>
    access.value !== null &&
    isOfTheirs(access, access.way[0]) &&
    speaks(access, access.way.length === 3 ? 3 : 2),
};

/** The same for what is said in rooms, `["room", room, key]`. */
export const talk: Family = {
  read: (access) => isOfTheirs(access, access.way[1]),
  write: (access) => access.value !== null && isOfTheirs(access, access.way[1]) && speaks(access, 3),
};

/** What people ask the speakers of an event, `[event, key]`. */
export const questions: Family = {
  read: everyone,
  // A screen shows hundreds of them.
  largest: 10_000,
  write: (access) => access.value !== null && !isSentAway(access, access.way[0]!) && speaks(access, 2),
};

/** `[link, key]`: the link is the two people's ids, joined by `_`. */
export const userChat: Family = {
  read: ({ way, caller }) => isPartner(way[0], caller.uid),
  write: (access) =>
    access.value !== null && isPartner(access.way[0], access.caller.uid) && speaks(access, 2),
};

/** `[uid, link]`: up to when somebody has read their own conversations. Nobody else knows. */
export const readChats: Family = {
  read: ({ way, caller }) => way[0] === caller.uid,
  largest: 50,
  write: ({ way, caller, value }) =>
    way.length === 2 && way[0] === caller.uid && isPartner(way[1], caller.uid) && typeof value === 'number',
};

const isPartner = (link: string | undefined, uid: string) =>
  link !== undefined && (link.startsWith(`${uid}_`) || link.endsWith(`_${uid}`));

/** Whoever taps as fast as they can for a minute. */
const thrown = new Attempts(300, 60_000);

/** `[event, key]`: emojis fly without a name. */
export const emojis: Family = {
  read: everyone,
  largest: 500,
  write: (access) => {
    const { way, caller, value } = access;
    if (isSentAway(access, way[0]!)) return false;
    if (way.length !== 2 || !isNew(access) || textAt(value, 'thumbnail') === undefined) return false;
    if (thrown.tooMany(caller.uid)) return false;
    thrown.count(caller.uid);
    return true;
  },
};
