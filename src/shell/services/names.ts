import { isGuest } from '../../model/ids';
import { shownName, type UserRecord } from '../../model/user';
import { dictionary } from '../texts/dictionary';
import '../texts/host.texts';
import type { Page } from './page';

/** Guests have no name of their own: each reader's language has a word for them, and a number tells them apart. */
const guestName = (uid: string, word: string) => shownName({ uid, full_name: word + uid });

/** Somebody's name as the user reads it, whatever the record says that named them. */
export const nameFor = (uid: string | undefined, name: string, { text }: Pick<Page, 'text'>): string =>
  uid !== undefined && isGuest(uid) ? guestName(uid, text('EVENT_COMPONENT_16')) : name;

/** The user as records name them. What travels in records is Portuguese. */
export function asWritten(user: UserRecord): UserRecord {
  const { uid } = user;
  return isGuest(uid) ? { ...user, full_name: guestName(uid, dictionary.pt['EVENT_COMPONENT_16']!) } : user;
}
