import { paintedCollisions } from '../../src/game/ground';
import type { TileArea } from '../../src/game/records';
import { Threads } from '../fairness/threads';

const LARGEST = 8 * 1024 * 1024;
/** Reading so many bytes takes no longer than passing them on. */
const SMALL = 128 * 1024;

const threads = new Threads<Uint8Array, Int16Array | undefined>(
  new URL('./tile-map-thread.mjs', import.meta.url),
  1,
);

/**
 * What blocks the way in a room's tile map. `whose` room it is says in which line a large one stands. Only files of this
 * platform are read: a room must not make the server call other machines.
 */
export async function readTileMap(origin: string, address: string, whose: string): Promise<TileArea[]> {
  if (!address) return [];
  try {
    const url = new URL(address, origin);
    if (url.origin !== new URL(origin).origin) throw new Error('it lies on another machine');
    // Packed files don't say how large they are.
    const headers = { 'Accept-Encoding': 'identity' };
    const answer = await fetch(url, { headers, signal: AbortSignal.timeout(5000), redirect: 'error' });
    if (!answer.ok) throw new Error(`the answer was ${answer.status}`);
    if (Number(answer.headers.get('content-length')) > LARGEST) throw new Error('it is too large');
    const file = new Uint8Array(await answer.arrayBuffer());
    if (file.length < SMALL) return paintedCollisions(JSON.parse(new TextDecoder().decode(file)));
    const painted = await threads.run(file, whose);
    if (!painted) throw new Error('it is no tile map');
    return Array.from({ length: painted.length / 3 }, (_, at) => {
      const [x, y, width] = painted.subarray(3 * at);
      return { x: x!, y: y!, width: width!, height: 1 };
    });
  } catch (error) {
    console.warn(`The tile map ${address} was left out.`, error);
    return [];
  }
}
