import { documents, functionAddress } from '../../backend/catalogue';
import { isGuest } from '../../model/ids';
import type { ItemDocument } from '../../model/item';
import type { UserRecord } from '../../model/user';
import type { Client } from '../client/client';
import { request } from './request';

/** Fetches a room's things from the store. The backend's SDK comes only now: a shell has one already. */
export async function fetchThings(room: string): Promise<ItemDocument[]> {
  const [{ connectBackend }, { openStores }] = await Promise.all([
    import('../../backend/connect'),
    import('../../backend/stores'),
  ]);
  return openStores(await connectBackend()).items.list(documents.roomItems(room));
}

/** The user whom the address names, else the one logged in on this browser, else somebody who passes by. */
export async function findSelf({ page: { uid, config }, notices }: Client): Promise<UserRecord> {
  // Guests have no record.
  const known = isGuest(uid)
    ? undefined
    : uid
      ? await request<UserRecord>(functionAddress(config, 'getUser', { uid }), []).catch(() => undefined)
      : storedUser();
  return known?.uid
    ? known
    : { uid: uid || String(-Date.now()), full_name: notices.text('visitor'), tutorial: false };
}

/** The shell leaves the logged-in user's record for its other pages. */
function storedUser(): UserRecord | undefined {
  try {
    return (JSON.parse(localStorage.getItem('instagramUser') ?? 'null') as UserRecord | null) ?? undefined;
  } catch {
    return undefined;
  }
}
