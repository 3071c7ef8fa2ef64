import { randomBytes } from 'node:crypto';
import type { Auth, DecodedIdToken } from 'firebase-admin/auth';
import type { Accounts, Caller, Documents, Settings } from '../contracts';
import { nextGuest } from '../accounts/guests';
import { readsAsNumber } from '../accounts/records';
import { AccountFault } from '../accounts/service';
import type { CookieSessions } from '../accounts/session-cookie';
import { sessionSeconds } from '../accounts/sessions';
import { shownBy } from '../accounts/shown-by';
import { nowInSeconds, Tokens } from '../accounts/tokens';
import { mailsOf } from './mails';

/** The pages' host lets no other through. */
export const hostedCookie = '__session';

const hour = 3600;

/** What the library says of somebody who is not, or no longer, signed in. Anything else is a fault of its own. */
const refusals = /^auth\/(argument-error|(invalid-)?(id-token|session-cookie)|user-(not-found|disabled))/;

export interface HostedAccounts {
  api: Accounts;
  sessions: CookieSessions;
}

/**
 * The hosted service's accounts. Pages sign up and in by the SDK; here it is known who calls. Sign-ins that somebody ended
 * stand in `ended-sessions`, until the time in `until`: the service itself ends only all of a person's at once.
 */
export function hostedAccounts(
  auth: Auth,
  documents: Pick<Documents, 'get' | 'set'>,
  mail: Settings['mail'],
): HostedAccounts {
  // Keys last an hour, and pages ask for another: they needn't outlive this process.
  const keys = new Tokens(randomBytes(32));
  let lastGuest = 0;

  const holding = async (reading: Promise<DecodedIdToken>): Promise<DecodedIdToken | undefined> => {
    try {
      const claims = await reading;
      return (await documents.get(endOf(claims))) ? undefined : claims;
    } catch (error) {
      if (refusals.test(String((error as { code?: unknown }).code))) return undefined;
      throw error;
    }
  };
  const callerOf: Accounts['callerOf'] = async (request) => {
    const { token, cookie } = shownBy(request, hostedCookie);
    if (token) return callerIn(await holding(auth.verifyIdToken(token, true)));
    return cookie ? callerIn(await holding(auth.verifySessionCookie(cookie, true))) : undefined;
  };

  return {
    api: {
      callerOf,
      create: async ({ uid, email, password, name }) => {
        const account = { uid, email, password, ...(name && { displayName: name }) };
        await auth.createUser(account).catch((error: { code?: string }) => {
          const isTaken = /^auth\/(email|uid)-already-exists$/.test(String(error.code));
          throw isTaken ? new AccountFault('EMAIL_EXISTS') : error;
        });
      },
      newGuest: async (present) => {
        const { uid, time } = nextGuest(lastGuest, present);
        lastGuest = time;
        return { uid, token: await auth.createCustomToken(uid) };
      },
      issueServiceKey: ({ uid }) => {
        const iat = nowInSeconds();
        return keys.sign({ use: 'service', sub: uid, iat, exp: iat + hour, auth_time: iat, epoch: 0 });
      },
      ownerOfServiceKey: (key) => callerIn(keys.read(key, 'service')),
      sendMail: mailsOf(mail),
    },
    sessions: {
      callerOf,
      begin: async (idToken) => {
        const claims = await holding(auth.verifyIdToken(idToken, true));
        if (!claims) return undefined;
        const cookie = await auth.createSessionCookie(idToken, { expiresIn: sessionSeconds * 1000 });
        return { uid: claims.uid, cookie };
      },
      end: async (cookie) => {
        const claims = await holding(auth.verifySessionCookie(cookie, true));
        if (claims) await documents.set(endOf(claims), { until: new Date(claims.exp * 1000) });
      },
    },
  };
}

/** All tokens of one sign-in tell the same time of it, to the second. */
const endOf = ({ sub, auth_time }: DecodedIdToken) => `ended-sessions/${sub}:${auth_time}`;

function callerIn(claims: { sub: string; email?: unknown } | undefined): Caller | undefined {
  if (!claims) return undefined;
  const { sub: uid, email } = claims;
  return { uid, guest: readsAsNumber(uid), ...(typeof email === 'string' && { email }) };
}
