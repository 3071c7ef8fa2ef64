import { isGuest } from '../../model/ids';
import type { UserRecord } from '../../model/user';
import type { Client } from '../client/client';

/** What somebody is called over their head. Guests who haven't told a name are visitors with a number. */
export const nameOver = (
  { notices }: Client,
  { uid, full_name }: Pick<UserRecord, 'uid' | 'full_name'>,
): string => full_name || `${notices.text('visitor')} ${uid.slice(-4)}`;

/** The game server has no names for guests, only their whole numbers. What else it says of names is true. */
export const nameFromServer = (uid: string, name: string | undefined): Pick<UserRecord, 'full_name'> =>
  name && !isGuest(uid) ? { full_name: name } : {};
