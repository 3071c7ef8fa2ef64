import { isBannedAt } from '../documents/roles';
import { everyone, isRecord, type Family } from './family';

/** `[room, uid, connection]`: each user tells of their own pages; those who have left are cleared away by others. */
export const attendance: Family = {
  read: everyone,
  // Whose last page has closed is seen to be gone.
  tied: { place: ['{room}', '{uid}', '{page}'], end: false },
  write: (access) => {
    const { way, caller, value, stored } = access;
    const own = way[1] === caller.uid;
    if (way.length === 3)
      return own && (value === null || value === false || (value === true && !isBannedAt(access, way[0]!)));
    const gone = stored === null || (isRecord(stored) && !Object.values(stored).includes(true));
    return way.length === 2 && value === null && (own || gone);
  },
};
