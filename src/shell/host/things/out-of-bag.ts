import { call } from '../../../backend/call';
import { newId } from '../../../model/ids';
import type { Host } from '../core/host';
import { takeThing } from './take-thing';
import { duringVisits } from '../core/visit';

/** What the user holds of their own things. Meanwhile these are things of the room, so that others see them. */
const held = new WeakMap<Host['state'], Set<string>>();

export function holdOutOfBag(objectId: string, host: Host): void {
  holdOwn(objectId, host);
  host.world.send('takeUp', { objectId });
}

/** It goes where the user goes, wherever they have taken it from. */
export function holdOwn(objectId: string, { state }: Pick<Host, 'state'>): void {
  held.set(state, (held.get(state) ?? new Set<string>()).add(objectId));
}

/** What the user has put down stays where it is. */
export const letGoOf = (objectId: string, { state }: Host): void => void held.get(state)?.delete(objectId);

/** Whoever goes to another room has it in the bag again. To be awaited: nobody reaches into a room they have left. */
export async function putBackIntoBag(host: Host): Promise<void> {
  const things = held.get(host.state) ?? [];
  held.delete(host.state);
  for (const objectId of things) await takeThing({ objectId }, host);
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
