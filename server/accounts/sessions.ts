import { randomUUID } from 'node:crypto';
import type { Caller, Headed } from '../contracts';
import { ifThereIsRoom, type Store } from '../store';
import { readsAsNumber, type AccountRecords } from './records';
import { shownBy } from './shown-by';
import { nowInSeconds, type Claims, type Tokens, type TokenUse } from './tokens';

const hour = 3600;
const day = 24 * hour;
const lifetimes: Record<TokenUse, number> = {
  id: hour,
  refresh: 365 * day,
  session: 14 * day,
  custom: hour,
  service: hour,
};

export const projectId = 'virtual-worlds';
export const sessionCookie = 'session';
export const sessionSeconds = lifetimes.session;

/** The sign-in that a token goes on from. */
type SignIn = Pick<Claims, 'auth_time' | 'sid'>;

/** Hands out the tokens of signed-in people and guests, and says whom a token names. */
export class Sessions {
  /** Sign-ins that were ended, until their last token runs out. */
  private readonly ended;

  constructor(
    store: Store,
    private readonly tokens: Tokens,
    private readonly records: AccountRecords,
  ) {
    this.ended = store.table<number>('ended-sessions');
    for (const { key, value } of [...this.ended.getRange()])
      if (value < nowInSeconds()) ifThereIsRoom(() => this.ended.removeSync(key));
  }

  issue(uid: string, use: TokenUse, from: SignIn = { auth_time: nowInSeconds() }): string {
    const account = this.records.get(uid);
    const iat = nowInSeconds();
    return this.tokens.sign({
      use,
      sub: uid,
      iat,
      exp: iat + lifetimes[use],
      auth_time: from.auth_time,
      ...(from.sid && { sid: from.sid }),
      epoch: account?.epoch ?? 0,
      ...(use === 'id' && {
        iss: `https://securetoken/${projectId}`,
        aud: projectId,
        user_id: uid,
        ...(account && { email: account.email, email_verified: false }),
        firebase: { identities: {}, sign_in_provider: account ? 'password' : 'custom' },
      }),
    });
  }

  /** What a sign-in answers, in the SDK's words. */
  signIn(uid: string, before?: SignIn) {
    const from = { auth_time: before?.auth_time ?? nowInSeconds(), sid: before?.sid ?? randomUUID() };
    return {
      localId: uid,
      idToken: this.issue(uid, 'id', from),
      refreshToken: this.issue(uid, 'refresh', from),
      expiresIn: String(lifetimes.id),
    };
  }

  /** The claims of a genuine token whose account still stands and has kept its password. */
  read(token: unknown, use: TokenUse): Claims | undefined {
    const claims = typeof token === 'string' ? this.tokens.read(token, use) : undefined;
    if (claims?.sid && this.ended.doesExist(claims.sid)) return undefined;
    if (!claims || readsAsNumber(claims.sub)) return claims;
    return this.records.get(claims.sub)?.epoch === claims.epoch ? claims : undefined;
  }

  /** The session cookie of a page that shows this ID token. */
  begin(idToken: string): { uid: string; cookie: string } | undefined {
    const claims = this.read(idToken, 'id');
    return claims && { uid: claims.sub, cookie: this.issue(claims.sub, 'session', claims) };
  }

  /** Ends the sign-in of a session cookie, with all its tokens. */
  end(cookie: string): void {
    const sid = this.read(cookie, 'session')?.sid;
    if (sid) this.ended.putSync(sid, nowInSeconds() + lifetimes.refresh);
  }

  verify(token: string, use: TokenUse = 'id'): Caller | undefined {
    const claims = this.read(token, use);
    if (!claims) return undefined;
    const email = this.records.get(claims.sub)?.email;
    return { uid: claims.sub, guest: readsAsNumber(claims.sub), ...(email && { email }) };
  }

  callerOf(request: Headed): Caller | undefined {
    const { token, cookie } = shownBy(request, sessionCookie);
    return token ? this.verify(token) : cookie ? this.verify(cookie, 'session') : undefined;
  }
}
