import { deviceStorage } from '../../backend/storage';
import { call } from '../../backend/call';
import { sessionUser } from '../../backend/session-cookie';
import { documents } from '../../catalogue';
import { isGuest } from '../../model/ids';
import type { ItemDocument } from '../../model/item';
import { timeNow } from '../../model/time-now';
import type { UserRecord } from '../../model/user';
import type { Page } from '../client/page';

/** Fetches a room's things from the store. The backend's SDK comes only now: a shell has one already. */
export async function fetchThings(room: string): Promise<ItemDocument[]> {
  const [{ connectBackend }, { openStores }] = await Promise.all([
    import('../../backend/connect'),
    import('../../backend/stores'),
  ]);
  return openStores(await connectBackend()).items.list(documents.roomItems(room));
}

export interface Self {
  /** Without a name when nobody knows them. */
  user: UserRecord;
  /** The game server and the backend know them by the session, so others can learn of them. */
  hasSession: boolean;
}

/** Whoever the session names, else the user of the address or the one logged in here, else somebody who passes by. */
export async function findSelf(page: Page): Promise<Self> {
  const known = page.token ? page.uid : await sessionUser();
  const uid = page.uid || known;
  return { user: await readUser(uid), hasSession: uid !== '' && uid === known };
}

async function readUser(uid: string): Promise<UserRecord> {
  // Guests have no record.
  const known = isGuest(uid)
    ? undefined
    : uid
      ? await call('getUser', { uid }).catch(() => undefined)
      : storedUser();
  return known?.uid ? known : { uid: uid || String(-timeNow()), full_name: '', tutorial: false };
}

/** The shell leaves the logged-in user's record for its other pages. */
function storedUser(): UserRecord | undefined {
  try {
    return (JSON.parse(deviceStorage.getItem('instagramUser') ?? 'null') as UserRecord | null) ?? undefined;
  } catch {
    return undefined;
  }
}
