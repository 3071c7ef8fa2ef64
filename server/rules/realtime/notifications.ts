import {
  everyone,
  idAt,
  DAY,
  isNew,
  isOfNow,
  isOwnNew,
  onlyMarksRead,
  textAt,
  type Family,
  type WriteAccess,
} from './family';
import { isGuest } from '../../../src/model/ids';
import { isOwnName, mayTell } from '../../notices';
import { editsRoomAt, isEventAdmin, runsRoomAt } from '../documents/roles';

/** Kinds that move people about or silence them: only who administers the place may send them. */
const powerful = new Set(['talkMode', 'forcedTeleport', 'gotoSite']);
const kindOf = (value: unknown) => textAt(value, 'kind') ?? '';

/** `[uid, key]`: anybody may write to anybody, under their own name; only the owner reads. */
export const userFeed: Family = {
  read: ({ way, caller }) => way[0] === caller.uid,
  write: (access) => {
    const { way, caller, value } = access;
    // What others have written stays theirs: yes is said to it (`acceptContact`).
    if (way[0] === caller.uid && way.length === 2 && value === null) return true;
    if (way[0] === caller.uid && onlyMarksRead(access, 2)) return true;
    if (!isOwnNew(access, 2, 'senderUid') || !isOwnName(textAt(value, 'senderName'), access)) return false;
    return mayAsk(access) && (way[0] === caller.uid || mayTell(caller.uid, way[0]!));
  },
};

/** Whether somebody may ask that of the other one. */
function mayAsk(access: WriteAccess): boolean {
  const { way, value } = access;
  const kind = kindOf(value);
  if (kind === 'ban') return isEventAdmin(access, idAt(value, 'event'));
  const recipient = access.lookUp(`users/${way[0]}`);
  const room = idAt(recipient, 'room');
  if (kind === 'kick')
    return isEventAdmin(access, idAt(recipient, 'event')) || mayRemove(access, room, way[0]!);
  return !powerful.has(kind) || editsRoomAt(access, room);
}

/** Out of a room: by whoever administers it or has its key, and guests by anybody with an account. */
const mayRemove = (access: WriteAccess, room: string, uid: string) =>
  (isGuest(uid) && !access.caller.guest) || runsRoomAt(access, room);

/** Shown to everybody in the room at once, unasked: what its key is for. */
const forTheRoom = new Set(['text', 'video', 'roomChange', 'talkMode']);

/** `[room, key]`: heard by everybody in the room, marked as read by the first. */
export const roomFeed: Family = {
  read: everyone,
  write: (access) => {
    const { way, caller, value } = access;
    if (onlyMarksRead(access, 2)) return true;
    if (way.length !== 2 || value === null || !isOfNow(access) || !isNew(access)) return false;
    return mayTellRoom(access) && mayTell(caller.uid, `room ${way[0]}`);
  },
};

function mayTellRoom(access: WriteAccess): boolean {
  const { way, caller, value } = access;
  // A notice to the whole room carries no sender; where one stands, it must be true.
  const sender = textAt(value, 'senderUid');
  if (sender !== undefined && sender !== caller.uid) return false;
  if (kindOf(value) === 'kick') return mayRemove(access, way[0]!, idAt(value, 'link'));
  if (forTheRoom.has(kindOf(value))) return runsRoomAt(access, way[0]!);
  // Everybody reads who asks that of them.
  if (sender === undefined || !isOwnName(textAt(value, 'senderName'), access)) return false;
  return !powerful.has(kindOf(value)) || editsRoomAt(access, way[0]!);
}

const aboutOneself = new Set(['updateUserAvatar', 'updateUserProfile', 'updateUserName']);

/** `[event, date]`: people tell of their own new looks; everything else comes from administrators. */
export const eventFeed: Family = {
  read: everyone,
  write: (access) => {
    const { way, caller, value } = access;
    if (onlyMarksRead(access, 2)) return true;
    // Keyed by its date, up to a day ahead of ours.
    if (way.length !== 2 || value === null || !(Number(way[1]) < Date.now() + DAY)) return false;
    if (aboutOneself.has(kindOf(value)))
      return textAt(value, 'subject') === caller.uid && mayTell(caller.uid, `event ${way[0]}`);
    const room = idAt(value, 'room');
    if (isEventAdmin(access, way[0]!)) return true;
    return kindOf(value) === 'updateRoomVideo' ? runsRoomAt(access, room) : editsRoomAt(access, room);
  },
};
