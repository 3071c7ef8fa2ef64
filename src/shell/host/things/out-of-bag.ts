import { call, isRefusal } from '../../../backend/call';
import { serverBack } from '../../../backend/server-back';
import { entryOf } from '../../../catalogue';
import { loadBag } from '../../../backend/records/bag';
import { documents, realtimePaths } from '../../../catalogue';
import { newId } from '../../../model/ids';
import { ownsItem } from '../../../model/rights';
import { reasonOf } from '../../services/refusals.texts';
import type { Host } from '../core/host';
import { duringVisits, type Visit } from '../core/visit';
import { takeThing } from './take-thing';

/** What the user holds of their own things. Meanwhile these are things of the room, so that others see them. */
const held = new WeakMap<Host['state'], Set<string>>();

type Holder = Pick<Host, 'backend' | 'state' | 'world'>;

export function holdOutOfBag(objectId: string, host: Host): void {
  holdOwn(objectId, host);
  host.world.send('takeUp', { objectId });
}

/** It goes where the user goes, wherever they have taken it from. */
export function holdOwn(objectId: string, host: Holder): void {
  const { backend, state } = host;
  const mine = held.get(state) ?? new Set<string>();
  const place = waitingPlace(objectId, state);
  // While it moves it is told of again and again.
  if (place && !mine.has(objectId))
    backend.feeds
      .putOnceGone(place, () => isPutDown(objectId, host))
      .catch((error: unknown) => console.warn('It would not wait for its owner.', error));
  held.set(state, mine.add(objectId));
}

/**
 * While the line was cut, its owner has had it on another device and put it down or given it away: it stays there. Where the
 * store hasn't noticed the cut, it is still in the hand.
 */
async function isPutDown(objectId: string, { backend: { feeds }, state, world }: Holder): Promise<boolean> {
  const { instagramUser, room } = state;
  const place = waitingPlace(objectId, state);
  if (!place || !room) return true;
  const hand = entryOf(realtimePaths.inHand(room.id), objectId);
  const [waits, inHand] = await Promise.all([feeds.read(place), feeds.read(hand)]);
  if (waits === false || inHand?.uid === instagramUser?.uid) return false;
  // Before it is put into the hand again.
  await feeds.leaveTo(hand);
  world.send('putDownElsewhere', { objectId });
  return true;
}

/** What the user has put down stays where it is. */
export function letGoOf(objectId: string, host: Pick<Host, 'backend' | 'state'>): void {
  if (held.get(host.state)?.delete(objectId)) waitNoMore(objectId, host);
}

function waitNoMore(objectId: string, { backend, state }: Pick<Host, 'backend' | 'state'>): void {
  const place = waitingPlace(objectId, state);
  if (place) backend.feeds.takeBack(place).catch((error: unknown) => console.warn(error));
}

/**
 * The store keeps what was in hand when a page ended all at once, and forgets it as soon as its owner has put it down or
 * given it away, on whatever device.
 */
function waitingPlace(objectId: string, { instagramUser, room }: Host['state']) {
  const uid = instagramUser?.uid;
  return uid && room ? entryOf(realtimePaths.leftInHand(room.id, uid), objectId) : undefined;
}

/** Whoever goes to another room has it in the bag again. To be awaited: nobody reaches into a room they have left. */
export async function putBackIntoBag(host: Host): Promise<void> {
  const things = held.get(host.state);
  held.delete(host.state);
  if (!things?.size) return;
  await serverBack();
  for (const objectId of things) {
    await takeThing({ objectId }, host);
    waitNoMore(objectId, host);
  }
}

/** So has whoever closes the page: it goes on asking when it is no longer there. */
duringVisits(({ room }, { state }) => {
  const putBack = () => {
    const things = held.get(state) ?? [];
    held.delete(state);
    for (const item of things)
      call('collectItem', { room: room.id, item, request: newId() }, { keepalive: true }).catch(
        () => undefined,
      );
  };
  window.addEventListener('pagehide', putBack);
  return () => window.removeEventListener('pagehide', putBack);
});

/** Whoever comes back has in the bag what was in their hands. */
duringVisits((visit, host) => {
  bringBack(visit, host).catch((error: unknown) =>
    console.warn('What was in hand stays where it is.', error),
  );
});

async function bringBack({ room, uid }: Visit, host: Host): Promise<void> {
  const { backend } = host;
  const waiting = realtimePaths.leftInHand(room.id, uid);
  const items = Object.keys((await backend.feeds.read(waiting)) ?? {});
  for (const item of items) {
    const thing = await backend.records.read(documents.roomItems(room.id).at(item));
    try {
      if (thing && ownsItem({ uid }, thing))
        await call('collectItem', { room: room.id, item, request: newId() });
    } catch (error) {
      if (!isRefusal(error) || reasonOf(error) === 'away') throw error;
    }
    await backend.feeds.remove(entryOf(waiting, item));
  }
  if (items.length) await loadBag(host);
}
