/*
 * Takes in films piece by piece over POST and serves them to viewers as an HLS playlist with its
 * head and numbered pieces. Broadcasts live in memory only, under a name hashed from the stream
 * key. An upload passes through take, which finds or begins the broadcast, and keep, which drops
 * old pieces; reads go through listOf or pick one piece by its number. The endless show is read
 * the same way, but its pieces come from the clock.
 */
import { createHash } from 'node:crypto';
import type { Platform, RequestHandler } from '../contracts';
import { MOST_ON_AIR } from '../fairness/budget';
import { HttpFault, answer, fromOwnSite, readBody, sendJson, sendText } from '../web/http';
import { endlessShow } from './endless-show';
import { KEPT, parted, type Seen } from './film-pieces';

export const LIVE = '/standins/live/';
/** What is always on. */
export const SHOW = `${LIVE}praca/index.m3u8`;

const LARGEST_PIECE = 8 * 2 ** 20;
const MOST_BROADCASTS = 20;
/** Fewer than are kept: a player that asks for the oldest of its list a moment later gives up when that is gone. */
const LISTED = KEPT / 2;
/** Nobody sends for so long: the broadcast is over. */
const SILENCE = 30_000;

interface Broadcast extends Seen {
  by: string;
  end: ReturnType<typeof setTimeout>;
}

/**
 * Plays the media server of live broadcasts. Whoever knows a stream key hands in a film in pieces; everybody sees it,
 * under an address that doesn't tell the key.
 */
export function serveLive({ accounts }: Pick<Platform, 'accounts'>): RequestHandler {
  const broadcasts = new Map<string, Broadcast>();
  const show = endlessShow();

  // Counts what one account has on air under all its keys, so that several broadcasts share one
  // allowance.
  const bytesOf = (by: string) => {
    const pieces = [...broadcasts.values()].flatMap((one) => (one.by === by ? one.pieces : []));
    return pieces.reduce((sum, { bytes }) => sum + bytes.length, 0);
  };
  /** The oldest pieces give way. */
  const keep = (broadcast: Broadcast, piece: Seen['pieces'][number]) => {
    const { by, pieces } = broadcast;
    pieces.push(piece);
    // Each dropped piece raises gone by one, so the numbers of the others stay as they were. The
    // loop ends at the latest when this broadcast is empty, because the account's others were
    // within the limit before.
    while (pieces.length > KEPT || bytesOf(by) > MOST_ON_AIR) broadcast.gone += pieces.splice(0, 1).length;
    if (!pieces.length) throw new HttpFault(413, 'That is too much to be on air.');
  };

  const take = (key: string, by: string, film: Uint8Array, seconds: number): string | undefined => {
    const name = createHash('sha256').update(key).digest('hex').slice(0, 16);
    const known = broadcasts.get(name);
    if (known && known.by !== by) throw new HttpFault(409, 'Somebody else is on air with this key.');
    if (!known && broadcasts.size >= MOST_BROADCASTS) throw new HttpFault(503, 'Too many are on air.');
    const [head, bytes] = parted(film);
    if (!head.length && !known) throw new HttpFault(409, 'The broadcast has to begin anew.');
    // What can be refused has been refused by now, so a bad upload neither prolongs nor ends a
    // broadcast.
    clearTimeout(known?.end);
    const end = setTimeout(() => broadcasts.delete(name), SILENCE).unref();
    // A head begins anew with number 0 and no pieces; without one, the same array of pieces goes
    // on.
    const present = head.length || !known ? { by, head, pieces: [], gone: 0, end } : { ...known, end };
    broadcasts.set(name, present);
    if (bytes.length) keep(present, { seconds, bytes });
    return present.pieces.length ? `${LIVE}${name}/index.m3u8` : undefined;
  };

  return (request, response, url) => {
    if (!url.pathname.startsWith(LIVE)) return false;
    return answer(request, response, async () => {
      const [name = '', file = ''] = url.pathname.slice(LIVE.length).split('/');
      if (request.method === 'POST') {
        const caller = fromOwnSite(request) ? await accounts.callerOf(request) : undefined;
        if (!caller || caller.guest) throw new HttpFault(401, 'Log in to go on air.');
        // A missing, zero or unreadable length becomes 1; -3 becomes 0.1 and 500 becomes 60.
        const seconds = Math.min(60, Math.max(0.1, Number(url.searchParams.get('seconds')) || 1));
        const bytes = await readBody(request, LARGEST_PIECE);
        return sendJson(response, { address: take(decodeURIComponent(name), caller.uid, bytes, seconds) });
      }
      const found = LIVE + name + '/index.m3u8' === SHOW ? await show() : broadcasts.get(name);
      if (!found) throw new HttpFault(404, 'Nobody is on air here.');
      if (file === 'index.m3u8')
        return sendText(response, listOf(found), 200, 'application/vnd.apple.mpegurl');
      // '9.m4s' is read as 9; with 3 gone that is index 6. Numbers already gone give a negative
      // index, and so nothing.
      const bytes = file === 'head.mp4' ? found.head : found.pieces[parseInt(file, 10) - found.gone]?.bytes;
      if (!bytes) throw new HttpFault(404, 'This piece is over.');
      response.writeHead(200, { 'Content-Type': 'video/mp4', 'Cache-Control': 'no-store' }).end(bytes);
    });
  };
}

function listOf(seen: Seen): string {
  const pieces = seen.pieces.slice(-LISTED);
  // The number of the first listed piece: with 2 gone, 12 kept and 6 listed it is 8.
  const gone = seen.gone + seen.pieces.length - pieces.length;
  // HLS wants a whole number here that the pieces don't exceed, so 2.4 seconds become 3.
  const longest = Math.ceil(Math.max(1, ...pieces.map(({ seconds }) => seconds)));
  return [
    '#EXTM3U',
    '#EXT-X-VERSION:7',
    `#EXT-X-TARGETDURATION:${longest}`,
    `#EXT-X-MEDIA-SEQUENCE:${gone}`,
    '#EXT-X-MAP:URI="head.mp4"',
    ...pieces.flatMap(({ seconds }, index) => [`#EXTINF:${seconds.toFixed(3)},`, `${gone + index}.m4s`]),
    '',
  ].join('\n');
}
