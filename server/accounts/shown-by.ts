import type { Headed } from '../contracts';
import { cookieOf, fromOwnSite } from '../web/http';

/** What a request shows to say who sends it: a token, else the session cookie if a page of this site asks. */
export function shownBy(request: Headed, name: string): { token?: string; cookie?: string } {
  const token = /^(?:Bearer|Firebase) (.+)$/.exec(request.headers.authorization ?? '')?.[1];
  if (token) return { token };
  const cookie = fromOwnSite(request) ? cookieOf(request, name) : undefined;
  return cookie ? { cookie } : {};
}
