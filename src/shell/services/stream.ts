import { filmUrl } from '../../model/typed-address';

export interface Stream {
  /** `player`: a video site's own player, which obeys messages. `street`: views of a street to go along. */
  kind: 'player' | 'street' | 'film' | 'sound' | 'page';
  address: string;
}

const FILM = /\.(mp4|webm|ogv|mov|m3u8)(\?|#|$)/i;
const SOUND = /\.(mp3|wav|ogg|oga|m4a|aac)(\?|#|$)/i;
/** So the site's player starts by itself and listens to this page. */
const PLAYER = 'autoplay=1&enablejsapi=1';

/** How an address from a record is shown; undefined for one that no page may show. */
export function streamOf(address: unknown): Stream | undefined {
  const safe = filmUrl(address);
  if (!safe) return undefined;
  if (safe.indexOf('youtube') > 0)
    return { kind: 'player', address: `${safe}${safe.includes('?') ? '&' : '?'}${PLAYER}` };
  if (safe.indexOf('streetview') > 0) return { kind: 'street', address: safe };
  return { kind: FILM.test(safe) ? 'film' : SOUND.test(safe) ? 'sound' : 'page', address: safe };
}
