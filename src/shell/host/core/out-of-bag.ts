import type { Host } from './host';
import { takeThing } from './take-thing';

/** What the user has taken out of the bag to hold it. Meanwhile it is a thing of the room, so that others see it. */
const held = new WeakMap<Host['state'], Set<string>>();

export function holdOutOfBag(objectId: string, { state, world }: Host): void {
  held.set(state, (held.get(state) ?? new Set<string>()).add(objectId));
  world.send('takeUp', { objectId });
}

/** What the user has put down stays where it is. */
export const letGoOf = (objectId: string, { state }: Host): void => void held.get(state)?.delete(objectId);

/** Whoever goes to another room has it in the bag again. To be awaited: nobody reaches into a room they have left. */
export async function putBackIntoBag(host: Host): Promise<void> {
  const things = held.get(host.state) ?? [];
  held.delete(host.state);
  for (const objectId of things) await takeThing({ objectId }, host);
}
