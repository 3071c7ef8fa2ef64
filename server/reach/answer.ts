import type { RequestHandler } from '../contracts';

export const REACHED = '/reached';
/** The longest that an answer to a page is silent, in seconds; `server/documents/channel.ts` says something then. */
export const LONGEST_SILENCE = 24;

/** What a proxy told us of who asks. */
export interface Reached {
  host?: string;
  proto?: string;
}

/** Tells what came through, is silent for as long as it is asked to, and ends with a full stop. */
export const serveReached: RequestHandler = ({ headers }, response, url) => {
  if (url.pathname !== REACHED) return false;
  const silence = Math.min(LONGEST_SILENCE, Number(url.searchParams.get('silence')) || 0);
  const reached: Reached = { host: headers.host, proto: headers['x-forwarded-proto'] as string | undefined };
  response.writeHead(200, {
    'Content-Type': 'text/plain',
    'Cache-Control': 'no-store',
    'X-Accel-Buffering': 'no',
  });
  response.write(`${JSON.stringify(reached)}\n`);
  const timer = setTimeout(() => response.end('.'), silence * 1000);
  response.once('close', () => clearTimeout(timer));
  return true;
};
