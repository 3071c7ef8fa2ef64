import { everyone, isRecord, type Family } from './family';

/** `[room, uid, connection]`: each user tells of their own pages; those who have left are cleared away by others. */
export const attendance: Family = {
  read: everyone,
  write: ({ way, caller, value, stored }) => {
    const own = way[1] === caller.uid;
    if (way.length === 3) return own && (typeof value === 'boolean' || value === null);
    const gone = stored === null || (isRecord(stored) && !Object.values(stored).includes(true));
    return way.length === 2 && value === null && (own || gone);
  },
};
