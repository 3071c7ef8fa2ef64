import { safeUrl } from '../../../src/model/safe-url';
import type { Fields } from '../../contracts';
import { Attempts } from '../../fairness/attempts';
import { isOwnName, mayTell } from '../../notices';
import { everyone, idIn, onlyChanges, type Families, type Write } from './family';
import { isFree } from './ids';
import { editsRoomAt, hasAccount, isOwn, isPlatformAdmin, isPresent } from './roles';

export const social: Families = {
  'social-rooms/{id}': { largest: 20_000, read: everyone, write: writesEntry },
  // With its owner's newest comments there, each as long as it may be.
  'userRoomView/{uid}/room/{room}': { largest: 300_000, read: isOwn, write: looksIn },
  'roomView/{room}/user/{uid}': { largest: 20_000, read: isPresent, write: isOwn },
  'roomComments/{room}/comments/{time}': {
    largest: 20_000,
    read: everyone,
    write: (request) => {
      const { before, after } = request;
      if (isPlatformAdmin(request)) return true;
      if (!isAuthor(request, before) || !isAuthor(request, after)) return false;
      if (!after) return true;
      if (!isSigned(request)) return false;
      const { comment = '', uid = authorOf(after) } = after;
      const isShort = typeof comment === 'string' && comment.length <= LONGEST_COMMENT;
      return isShort && uid === authorOf(after) && mayTell(uid, `comments ${request.at.room}`);
    },
  },
  // Copies of rooms.
  'userRoomList/{uid}/rooms/{room}': { largest: 1_048_576, read: isOwn, write: isOwn },
};

const LONGEST_COMMENT = 2000;
const CLOCKS_DIFFER = 10 * 60_000;

const authorOf = (record: Fields) => idIn(record.user as Fields | undefined, 'uid');

function isAuthor(request: Write, record: Fields | undefined): boolean {
  return hasAccount(request) && (!record || authorOf(record) === request.caller!.uid);
}

const isSigned = (request: Write): boolean =>
  isOwnName((request.after?.user as Fields | undefined)?.name, request);

/** What a card's author says about it. Who made it, what it opens and how it is counted stays. */
const advert = ['description', 'keyWords', 'photo', 'video'];

function writesEntry(request: Write): boolean {
  const { before, after, changed } = request;
  if (isPlatformAdmin(request)) return true;
  if (!before) return makesEntry(request);
  if (isAuthor(request, before) && (!after || onlyChanges(changed, ...advert))) return true;
  if (!isPresent(request) || !after || changed.length !== 1) return false;
  const [counter] = changed as [string];
  if (Number(after[counter]) !== Number(before[counter] ?? 0) + 1) return false;
  return (counter === 'views' && mayLookAgain(request)) || (counter === 'likes' && likesFirst(request));
}

/** How often one person's visits of a card count in a day. */
const looks = new Attempts(60, 24 * 3_600_000);

function mayLookAgain({ caller, at, lookUp, now }: Write): boolean {
  const key = `${caller!.uid} ${at.id}`;
  // What is written together is judged twice.
  if (lookUp !== now) return true;
  if (looks.tooMany(key)) return false;
  looks.count(key);
  return true;
}

/** A new card opens something: a page, or a room that its author looks after. Nobody has seen it yet. */
function makesEntry(request: Write): boolean {
  const { after, at } = request;
  if (!after || !isAuthor(request, after) || !isSigned(request) || idIn(after, 'id') !== at.id) return false;
  if (after.views !== 0 || after.likes !== 0) return false;
  // It stands on the page of whom it names.
  if (![undefined, request.caller!.uid].includes(after.owner as string | undefined)) return false;
  if (after.kind !== 'link') return editsRoomAt(request, at.id!);
  if (!isFree(request, 'social-rooms', at.id!)) return false;
  // The newest stand first, and the id is the time.
  const isFromNow = Number(at.id) < Date.now() + CLOCKS_DIFFER;
  return safeUrl(after.link) !== undefined && isFromNow && mayTell(request.caller!.uid, 'feed');
}

/** A like is counted together with the note, in the user's own record, that it was given. */
function likesFirst(request: Write): boolean {
  const view = `userRoomView/${request.caller!.uid}/room/${request.at.id}`;
  const before = request.now(view);
  return before !== undefined && before.likes !== true && request.then(view)?.likes === true;
}

/** Whoever could take the note of a like back could like again. */
function looksIn(request: Write): boolean {
  const { before, after } = request;
  if (!isOwn(request) || !after) return false;
  return before?.likes !== true || after.likes === true;
}
