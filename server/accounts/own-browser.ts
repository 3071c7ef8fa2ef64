import { createHmac, randomBytes, timingSafeEqual } from 'node:crypto';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { cookieOf, isHttps } from '../web/http';

const COOKIE = 'own-browser';
const YEAR = 365 * 86_400;
/** A browser at a school serves many. */
const MOST = 30;

/**
 * A browser that somebody has signed in from shows it when they come again. Nobody else's wrong tries count there, not
 * even those of the desk beside it, which has the same address. It opens nothing: the password is asked all the same.
 */
export class OwnBrowsers {
  constructor(private readonly secret: Uint8Array) {}

  /** What this browser shows of somebody, if they have signed in from it. */
  markOf(name: string, request: IncomingMessage): string | undefined {
    return marksIn(request).find((mark) => this.isOf(name, mark));
  }

  remember(name: string, request: IncomingMessage, response: ServerResponse): void {
    const marks = marksIn(request);
    const own = marks.find((mark) => this.isOf(name, mark)) ?? this.make(name);
    const value = [own, ...marks.filter((mark) => mark !== own)].slice(0, MOST).join('~');
    const secure = isHttps(request) ? '; Secure' : '';
    response.setHeader(
      'Set-Cookie',
      `${COOKIE}=${value}; Path=/identitytoolkit.googleapis.com; HttpOnly; SameSite=Strict; Max-Age=${YEAR}${secure}`,
    );
  }

  private make(name: string, salt = randomBytes(9).toString('base64url')): string {
    return salt + createHmac('sha256', this.secret).update(`own browser ${salt} ${name}`).digest('base64url');
  }

  private isOf(name: string, mark: string): boolean {
    const right = Buffer.from(this.make(name, mark.slice(0, 12)));
    const shown = Buffer.from(mark);
    return shown.length === right.length && timingSafeEqual(shown, right);
  }
}

const marksIn = (request: IncomingMessage) =>
  (cookieOf(request, COOKIE) ?? '').split('~').filter(Boolean).slice(0, MOST);
