import { mayCome } from '../presence';
import { everyone, isRecord, type Family, type WriteAccess } from './family';

/** `[room, uid, connection]`: each user tells of their own pages; those who have left are cleared away by others. */
export const attendance: Family = {
  read: everyone,
  // Whose last page has closed is seen to be gone.
  tied: { place: ['{room}', '{uid}', '{page}'], end: false },
  write: (access) => {
    const { way, caller, value, stored } = access;
    const own = way[1] === caller.uid;
    if (way.length === 3)
      return (
        own &&
        (value === null ||
          (hasPlace(access) && (value === false || (value === true && mayCome(access, way[0]!)))))
      );
    const gone = stored === null || (isRecord(stored) && !Object.values(stored).includes(true));
    return way.length === 2 && value === null && (own || gone);
  },
};

/** Everybody in the room is told of all pages that people have had there, until these are forgotten. */
const MOST_PAGES = 100;
const LONGEST = 100;

function hasPlace({ way: [room, uid, page], read }: WriteAccess): boolean {
  const pages = read(['attendance', room!, uid!]);
  const known = isRecord(pages) ? Object.keys(pages) : [];
  return page!.length <= LONGEST && (known.length < MOST_PAGES || known.includes(page!));
}
