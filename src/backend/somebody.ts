import { Accounts } from './accounts';
import { call } from './call';
import type { Backend } from './connect';
import { SessionCookie } from './session-cookie';

/**
 * Who uses this browser: whoever is signed in, else a guest, who stays the same one when they come back. Functions know
 * them from now on.
 */
export async function somebody({ auth }: Pick<Backend, 'auth'>): Promise<string> {
  const accounts = new Accounts({ auth });
  if (!(await accounts.current())) await accounts.signInWithToken((await call('guestSession')).token);
  const cookie = new SessionCookie();
  cookie.follow(auth.currentUser);
  await cookie.settled();
  return auth.currentUser!.uid;
}
