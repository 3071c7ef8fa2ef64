import { initializeApp } from 'firebase/app';
import {
  connectAuthEmulator,
  initializeAuth,
  inMemoryPersistence,
  signInWithCustomToken,
} from 'firebase/auth';
import { call } from './call';
import type { PlatformConfig } from './config';

/** A guest of this page alone: whoever is signed in on the browser stays so. */
export async function newGuest(config: PlatformConfig): Promise<{ uid: string; token: string }> {
  const { token } = await call('guestSession');
  const auth = initializeAuth(initializeApp(config.main, 'guest'), { persistence: inMemoryPersistence });
  if (config.local) connectAuthEmulator(auth, location.origin, { disableWarnings: true });
  const { user } = await signInWithCustomToken(auth, token);
  return { uid: user.uid, token: await user.getIdToken() };
}
