/*
 * Rules of the hosted realtime store can't look into documents, where it stands who is called what and who administers
 * which place. What hangs on that is closed to pages there, and takes the server's door.
 */

/** What tells somebody something once. */
export const FEEDS = ['user_notifications', 'room_notifications', 'event_notifications'];
const CHATS = ['chatOnRoom', 'talk', 'eventQuestions', 'userChat'];
const REPORTS = ['roomLog', 'roomUserDailyPresence', 'roomReport', 'eventReport'];
const OTHERS = ['eventImages', 'acted', 'nfts'];

const namesIn = (path: string) => path.split('/').filter(Boolean);

export const isReadAtDoor = (path: string): boolean => REPORTS.includes(namesIn(path)[0] ?? '');

export function isWrittenAtDoor(path: string): boolean {
  const [family = '', ...way] = namesIn(path);
  // Everybody who hears a notice marks it, all at once.
  if (FEEDS.includes(family)) return way.length !== 3 || way[2] !== 'read';
  // Each page tells the store itself that it is there. Whether all pages of somebody have closed, no rule can count.
  if (family === 'attendance') return way.length === 2;
  return [CHATS, REPORTS, OTHERS].some((families) => families.includes(family));
}
