import { paintedCollisions } from '../../src/game/ground';
import type { TileArea } from '../../src/game/records';

const LARGEST = 8 * 1024 * 1024;

/** Only files of this platform are read: a room must not make the server call other machines. */
export async function readTileMap(origin: string, address: string): Promise<TileArea[]> {
  if (!address) return [];
  try {
    const url = new URL(address, origin);
    if (url.origin !== new URL(origin).origin) throw new Error('it lies on another machine');
    // Packed files don't say how large they are.
    const headers = { 'Accept-Encoding': 'identity' };
    const answer = await fetch(url, { headers, signal: AbortSignal.timeout(5000), redirect: 'error' });
    if (!answer.ok) throw new Error(`the answer was ${answer.status}`);
    if (Number(answer.headers.get('content-length')) > LARGEST) throw new Error('it is too large');
    return paintedCollisions(await answer.json());
  } catch (error) {
    console.warn(`The tile map ${address} was left out.`, error);
    return [];
  }
}
