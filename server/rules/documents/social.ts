import type { Fields } from '../../contracts';
import { everyone, idIn, onlyChanges, type Families, type Write } from './family';
import { hasAccount, isOwn, isPlatformAdmin, isPresent } from './roles';

export const social: Families = {
  'social-rooms/{id}': { read: everyone, write: writesEntry },
  'userRoomView/{uid}/room/{room}': { read: isOwn, write: isOwn },
  'roomView/{room}/user/{uid}': { read: isPresent, write: isOwn },
  'roomComments/{room}/comments/{time}': {
    read: everyone,
    write: (request) => {
      const { before, after } = request;
      return isPlatformAdmin(request) || (isAuthor(request, before) && isAuthor(request, after));
    },
  },
  'userRoomList/{uid}/rooms/{room}': { read: isOwn, write: isOwn },
};

const authorOf = (record: Fields) => idIn(record.user as Fields | undefined, 'uid');

function isAuthor(request: Write, record: Fields | undefined): boolean {
  return hasAccount(request) && (!record || authorOf(record) === request.caller!.uid);
}

/** Cards are their authors'; everybody's visits and likes count, one at a time. */
function writesEntry(request: Write): boolean {
  const { before, after, changed } = request;
  if (isPlatformAdmin(request) || (isAuthor(request, before) && isAuthor(request, after))) return true;
  if (!isPresent(request) || !before || !after || !onlyChanges(changed, 'views', 'likes')) return false;
  return changed.every((name) => Number(after[name]) === Number(before[name] ?? 0) + 1);
}
