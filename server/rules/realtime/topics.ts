import { isRecord, type Access, type Family } from './family';

/**
 * `[topic, "participants", id]` and `[topic, "negotiations", …]`: browsers that look for each other to talk
 * directly. A participant's id is the person's, a colon and the tab's number.
 */
export const topics: Family = {
  // How two find each other is the business of those who take part. What is said to oneself one hears before the
  // store has taken note that one is there again, after a lost connection.
  read: (access) => {
    const { way, caller } = access;
    const isOwn = way[2]?.startsWith(`${caller.uid}:`) ?? false;
    return way.length > 1 && (way[1] === 'participants' || isOwn || takesPart(access));
  },
  write: ({ way, caller, value }) => {
    if (way[1] === 'negotiations') return way.length > 2 || value === null;
    const own = way[2]?.startsWith(`${caller.uid}:`) ?? false;
    return way[1] === 'participants' && own && (way.length > 3 || value === null || isRecord(value));
  },
};

function takesPart({ way, caller, read }: Access): boolean {
  const people = read(['topics', way[0]!, 'participants']);
  return isRecord(people) && Object.keys(people).some((id) => id.startsWith(`${caller.uid}:`));
}

/** `[channel, key]`: short signals, gone as soon as they are heard. */
export const channels: Family = {
  read: ({ way }) => way.length > 0,
  write: ({ way, caller, value, stored }) =>
    way.length > 1 && String(((value ?? stored) as { sender?: unknown } | null)?.sender) === caller.uid,
};
