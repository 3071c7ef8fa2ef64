import type { Caller, Headed, RequestHandler } from '../contracts';
import {
  HttpFault,
  answer,
  cookieOf,
  fromOwnSite,
  isHttps,
  parseObject,
  readBody,
  sendJson,
} from '../web/http';
import { sessionCookie, sessionSeconds } from './sessions';

type Soon<T> = T | Promise<T>;

/** A host between us and the browser may keep an answer for others unless it says so, and take its cookie out. */
const OWN = 'private, no-store';

/** The sign-ins behind the cookie, wherever accounts are kept. */
export interface CookieSessions {
  callerOf(request: Headed): Soon<Caller | undefined>;
  /** What the cookie of a page holds that shows this ID token; nothing when the token doesn't hold. */
  begin(idToken: string): Soon<{ uid: string; cookie: string } | undefined>;
  /** Makes a cookie, and every copy of it, worth nothing. */
  end(cookie: string): Soon<void>;
}

/**
 * Turns a page's ID token into a cookie that scripts cannot read, so that requests which carry no credentials
 * of their own (functions, world pages, the game server's socket) still say who calls.
 */
export function serveSessionCookie(sessions: CookieSessions, name = sessionCookie): RequestHandler {
  return (request, response, url) => {
    if (url.pathname !== '/session') return false;
    const set = (value: string, seconds: number) => {
      const secure = isHttps(request) ? '; Secure' : '';
      response.setHeader(
        'Set-Cookie',
        `${name}=${value}; Path=/; HttpOnly; SameSite=Lax; Max-Age=${seconds}${secure}`,
      );
    };
    return answer(request, response, async () => {
      if (!fromOwnSite(request)) throw new HttpFault(403, 'Sessions begin and end on this site only.');
      // Pages that were opened without the shell can't read the cookie, and ask whose it is.
      if (request.method === 'GET') {
        const caller = await sessions.callerOf(request);
        return sendJson(response, { uid: caller?.uid ?? '' });
      }
      if (request.method === 'DELETE') {
        const cookie = cookieOf(request, name);
        set('', 0);
        if (cookie) await sessions.end(cookie);
        return sendJson(response, {}, 200, OWN);
      }
      if (request.method !== 'POST') throw new HttpFault(405, 'Use GET, POST or DELETE.');
      const { idToken } = parseObject(await readBody(request, 20_000));
      const begun = typeof idToken === 'string' ? await sessions.begin(idToken) : undefined;
      if (!begun) throw new HttpFault(401, 'The ID token does not hold.');
      set(begun.cookie, sessionSeconds);
      sendJson(response, { uid: begun.uid }, 200, OWN);
    });
  };
}
