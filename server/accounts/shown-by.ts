import type { Headed } from '../contracts';
import { cookieOf, fromOwnSite, tokenOf } from '../web/http';

/** What a request shows to say who sends it: a token, else the session cookie if a page of this site asks. */
export function shownBy(request: Headed, name: string): { token?: string; cookie?: string } {
  const token = tokenOf(request);
  if (token) return { token };
  const cookie = fromOwnSite(request) ? cookieOf(request, name) : undefined;
  return cookie ? { cookie } : {};
}
