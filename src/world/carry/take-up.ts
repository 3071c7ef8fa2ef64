import type { Client } from '../client/client';
import type { End } from '../client/part';
import type { ItemEntity } from '../items/item-entity';
import { use } from '../items/use';

/** What was taken out of the bag has no place in the room to go back to. */
export const placeless = new WeakSet<ItemEntity>();

/** What the user took out of the bag goes into the hand as soon as the room has it. */
export function takeUp(client: Client): End {
  const { engine, inbox, things } = client;
  let awaited: string | undefined;
  const unheard = inbox.take('takeUp', (_, { objectId }) => (awaited = objectId));
  const stepped = engine.on('stepped', () => {
    const thing = awaited && things.find(awaited);
    if (!thing) return;
    awaited = undefined;
    placeless.add(thing);
    use(client, thing);
  });
  return () => {
    unheard();
    engine.off(stepped);
  };
}
