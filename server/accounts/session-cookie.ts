import type { RequestHandler } from '../contracts';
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
import { sessionCookie, sessionSeconds, type Sessions } from './sessions';

/**
 * Turns a page's ID token into a cookie that scripts cannot read, so that requests which carry no credentials
 * of their own (functions, world pages, the game server's socket) still say who calls.
 */
export function serveSessionCookie(sessions: Sessions): RequestHandler {
  return (request, response, url) => {
    if (url.pathname !== '/session') return false;
    const set = (value: string, seconds: number) => {
      const secure = isHttps(request) ? '; Secure' : '';
      response.setHeader(
        'Set-Cookie',
        `${sessionCookie}=${value}; Path=/; HttpOnly; SameSite=Lax; Max-Age=${seconds}${secure}`,
      );
    };
    return answer(request, response, async () => {
      if (!fromOwnSite(request)) throw new HttpFault(403, 'Sessions begin and end on this site only.');
      // Pages that were opened without the shell can't read the cookie, and ask whose it is.
      if (request.method === 'GET') return sendJson(response, { uid: sessions.callerOf(request)?.uid ?? '' });
      if (request.method === 'DELETE') {
        // A copy of the cookie must be worth nothing either.
        sessions.end(cookieOf(request, sessionCookie));
        set('', 0);
        return sendJson(response, {});
      }
      if (request.method !== 'POST') throw new HttpFault(405, 'Use GET, POST or DELETE.');
      const claims = sessions.read(parseObject(await readBody(request, 20_000)).idToken, 'id');
      if (!claims) throw new HttpFault(401, 'The ID token does not hold.');
      set(sessions.issue(claims.sub, 'session', claims), sessionSeconds);
      sendJson(response, { uid: claims.sub });
    });
  };
}
