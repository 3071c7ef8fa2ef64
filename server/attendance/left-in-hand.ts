import { documents, realtimePaths } from '../../src/catalogue';
import { ownsItem } from '../../src/model/rights';
import type { Json, Platform } from '../contracts';
import { collect } from '../functions/main/things/collect';
import { Refusal, settle } from '../wealth';

type Stores = Pick<Platform, 'documents' | 'realtime'>;
type Left = Record<string, Record<string, Record<string, Json>>>;

/** Milliseconds: whoever comes out of a long tunnel has it in hand again. */
const PATIENCE = 5 * 60_000;

/**
 * Things that people had out of their own bags when their lines were cut wait for them in the room for a while; then they
 * go back into the bag. To be asked again and again.
 */
export function bringingHome(platform: Stores, patience = PATIENCE): () => Promise<void> {
  /** Since when each has been seen to wait, by `room/uid/thing`. */
  let since = new Map<string, number>();
  return async () => {
    const now = Date.now();
    const waiting = placesIn((await platform.realtime.get('leftInHand')) as Left | null);
    since = new Map(waiting.map((place) => [place, since.get(place) ?? now]));
    for (const [place, begun] of since) {
      if (now - begun < patience) continue;
      await bringHome(platform, place);
      await platform.realtime.remove(`leftInHand/${place}`);
    }
  };
}

const placesIn = (left: Left | null): string[] =>
  Object.entries(left ?? {}).flatMap(([room, people]) =>
    Object.entries(people).flatMap(([uid, things]) =>
      Object.keys(things).map((item) => `${room}/${uid}/${item}`),
    ),
  );

async function bringHome({ documents: store, realtime }: Stores, place: string): Promise<void> {
  const [room = '', uid = '', item = ''] = place.split('/');
  // They hold it again, or have given it away.
  const held = (await realtime.get(`${realtimePaths.inHand(room).path}/${item}`)) !== null;
  const thing = await store.get(documents.roomItems(room).at(item).path);
  if (held || !thing || !ownsItem({ uid }, thing)) return;
  const order = { by: uid, reason: 'collect', request: `left ${place} ${Date.now()}` } as const;
  await settle(store, order, (deal) => collect(deal, uid, room, item)).catch((error: unknown) => {
    if (!(error instanceof Refusal)) throw error;
  });
}
