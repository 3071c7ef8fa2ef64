import { call, isRefusal } from '../../../backend/call';
import { deviceStorage } from '../../../backend/storage';
import { entryOf } from '../../../backend/stores';
import { realtimePaths } from '../../../catalogue';
import { newId } from '../../../model/ids';
import type { Host } from '../core/host';
import { takeThing } from './take-thing';
import { duringVisits, type Visit } from '../core/visit';
import { reasonOf } from '../../services/refusals.texts';

/** What the user holds of their own things. Meanwhile these are things of the room, so that others see them. */
const held = new WeakMap<Host['state'], Set<string>>();

/** The same, kept by the browser: it may end all at once, and then no page puts anything back. */
const KEPT = 'in-hand';
interface Kept {
  uid: string;
  room: string;
  item: string;
}
const kept = () => JSON.parse(deviceStorage.getItem(KEPT) ?? '[]') as Kept[];
const keep = (all: Kept[]) => deviceStorage.setItem(KEPT, JSON.stringify(all));
const forget = (objectId: string) => keep(kept().filter(({ item }) => item !== objectId));

export function holdOutOfBag(objectId: string, host: Host): void {
  holdOwn(objectId, host);
  host.world.send('takeUp', { objectId });
}

/** It goes where the user goes, wherever they have taken it from. */
export function holdOwn(objectId: string, { state }: Pick<Host, 'state'>): void {
  const mine = held.get(state) ?? new Set<string>();
  const [uid, room] = [state.instagramUser?.uid, state.room?.id];
  // While it moves it is told of again and again.
  if (uid && room && !mine.has(objectId)) keep([...kept(), { uid, room, item: objectId }]);
  held.set(state, mine.add(objectId));
}

/** What the user has put down stays where it is. */
export function letGoOf(objectId: string, { state }: Host): void {
  held.get(state)?.delete(objectId);
  forget(objectId);
}

/** Whoever goes to another room has it in the bag again. To be awaited: nobody reaches into a room they have left. */
export async function putBackIntoBag(host: Host): Promise<void> {
  const things = held.get(host.state) ?? [];
  held.delete(host.state);
  for (const objectId of things) {
    await takeThing({ objectId }, host);
    forget(objectId);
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

/** Whoever comes back has it again, if nobody else took it meanwhile. */
duringVisits((visit, host) => {
  for (const one of kept())
    if (one.uid === visit.uid && one.room === visit.room.id)
      bringBack(one, visit, host).catch((error: unknown) =>
        console.warn('What was in hand stays where it is.', error),
      );
});

async function bringBack({ item }: Kept, { room, uid }: Visit, { backend }: Host): Promise<void> {
  // In another window they still have it in hand.
  if ((await backend.feeds.read(entryOf(realtimePaths.inHand(room.id), item)))?.uid === uid) return;
  try {
    await call('collectItem', { room: room.id, item, request: newId() });
  } catch (error) {
    if (!isRefusal(error) || reasonOf(error) === 'away') throw error;
  }
  forget(item);
  await backend.getUserContainer(true);
}
