import { isRecord, textAt, type Access, type Family } from './family';

/**
 * `[topic, "participants", id]` and `[topic, "negotiations", …]`: browsers that look for each other to talk
 * directly. A participant's id is the person's, a colon and the tab's number.
 */
export const topics: Family = {
  tied: { place: ['{topic}', 'participants', '{id}'], end: null },
  // Whoever knows a topic sees who is there and may join. How two find each other, with the addresses of their machines, is
  // theirs alone.
  read: ({ way, caller }) =>
    way[1] === 'participants' ||
    (way[1] === 'negotiations' && (way[2]?.startsWith(`${caller.uid}:`) ?? false)),
  write: (access) => {
    const { way, caller, value } = access;
    const isOwn = (id: string | undefined) => id?.startsWith(`${caller.uid}:`) ?? false;
    // What was said to somebody is theirs to take away.
    if (way[1] === 'negotiations')
      return value === null ? isOwn(way[2]) : way.length === 4 && isOwn(textAt(value, 'from'));
    if (way[1] !== 'participants' || !isOwn(way[2])) return false;
    const pages = pagesOf(access);
    const isOneTooMany = !pages.includes(way[2]!) && pages.length >= MOST_PAGES;
    return value === null || (!isOneTooMany && (way.length > 3 ? value === true : isSmall(value)));
  },
};

/** Who takes part says little of it: others read it all. */
const isSmall = (value: unknown) => isRecord(value) && JSON.stringify(value).length < 1000;

/** Everybody there connects to each of them. */
const MOST_PAGES = 10;

function pagesOf({ way, caller, read }: Access): string[] {
  const people = read(['topics', way[0]!, 'participants']);
  return isRecord(people) ? Object.keys(people).filter((id) => id.startsWith(`${caller.uid}:`)) : [];
}

/** `[channel, key]`: short signals, gone as soon as they are heard. */
export const channels: Family = {
  read: ({ way }) => way.length > 0,
  write: ({ way, caller, value, stored }) =>
    way.length > 1 && String(((value ?? stored) as { sender?: unknown } | null)?.sender) === caller.uid,
};
