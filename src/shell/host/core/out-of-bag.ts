import { call } from '../../../backend/call';
import { newId } from '../../../model/ids';
import type { Host } from './host';
import { takeThing } from './take-thing';
import { duringVisits } from './visit';

/**
 * What the user holds of their own things, and where they took it from. Meanwhile these are things of the room, so that
 * others see them.
 */
const held = new WeakMap<Host['state'], Map<string, 'bag' | 'room'>>();

export function holdOutOfBag(objectId: string, host: Host): void {
  hold(objectId, 'bag', host);
  host.world.send('takeUp', { objectId });
}

/** It goes where the user goes, wherever they have taken it from. */
export function holdOwn(objectId: string, host: Pick<Host, 'state'>): void {
  if (!held.get(host.state)?.has(objectId)) hold(objectId, 'room', host);
}

function hold(objectId: string, from: 'bag' | 'room', { state }: Pick<Host, 'state'>): void {
  held.set(state, (held.get(state) ?? new Map<string, 'bag' | 'room'>()).set(objectId, from));
}

/** What the user has put down stays where it is. */
export const putDown = (objectId: string, { state }: Pick<Host, 'state'>): void =>
  void held.get(state)?.delete(objectId);

/** What came out of the bag and was put down nowhere goes back there; anything else lies where it was. */
export async function letGoOf(objectId: string, host: Host): Promise<void> {
  const from = held.get(host.state)?.get(objectId);
  putDown(objectId, host);
  if (from === 'bag') await takeThing({ objectId }, host);
}

/** Whoever goes to another room has it in the bag again. To be awaited: nobody reaches into a room they have left. */
export async function putBackIntoBag(host: Host): Promise<void> {
  const things = held.get(host.state)?.keys() ?? [];
  held.delete(host.state);
  for (const objectId of things) await takeThing({ objectId }, host);
}

/** So has whoever closes the page: it goes on asking when it is no longer there. */
duringVisits(({ room }, { state }) => {
  const putBack = () => {
    const things = held.get(state)?.keys() ?? [];
    held.delete(state);
    for (const item of things)
      call('collectItem', { room: room.id, item, request: newId() }, { keepalive: true }).catch(
        () => undefined,
      );
  };
  window.addEventListener('pagehide', putBack);
  return () => window.removeEventListener('pagehide', putBack);
});
