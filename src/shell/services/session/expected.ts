import { deviceStorage } from '../../../backend/storage';
import { call } from '../../../backend/call';
import { loadConfig } from '../../../backend/config';
import { sessionUser } from '../../../backend/session-cookie';
import { fileAddress, type Answer } from '../../../catalogue';
import { guestFigure } from '../../../model/figures';
import type { UserRecord } from '../../../model/user';
import { storedRecord } from './stored-record';

const LAST_GUEST = 'lastGuest';

declare global {
  /** Of a new guest who isn't signed in yet: `front-door.ts` asks for it before the page's own scripts are there. */
  var guestAhead: Promise<Answer<'guestSession'>> | undefined;
}

/**
 * Who will turn out to be here, found without the backend's SDK: enough to show their figure in its place, and no proof
 * of anything. None where only signing in can tell.
 */
export async function expectedUser(): Promise<UserRecord | undefined> {
  const stored = storedRecord.read();
  if (!stored) return expectedGuest();
  // Where somebody stood last is told to them alone.
  const [uid, record] = await Promise.all([sessionUser(), call('getUser', { uid: stored.uid })]);
  return uid === stored.uid ? record : undefined;
}

async function expectedGuest(): Promise<UserRecord> {
  const uid =
    deviceStorage.getItem(LAST_GUEST) ?? (await (globalThis.guestAhead ??= call('guestSession'))).uid;
  const avatarUrl = fileAddress(await loadConfig(), guestFigure(uid).model);
  return { uid, avatarUrl, full_name: '', tutorial: false };
}

/** The session of a new guest: of the one who is expected, if there is one. */
export async function newGuestSession(): Promise<Answer<'guestSession'>> {
  const asked = globalThis.guestAhead;
  globalThis.guestAhead = undefined;
  return (await asked?.catch(() => undefined)) ?? call('guestSession');
}

/** A guest who comes back on this browser stays the same one. */
export const expectAgain = (guest: string): void => deviceStorage.setItem(LAST_GUEST, guest);
