import type { Client } from '../client/client';
import type { End, WorldPart } from '../client/part';
import { ItemEntity } from '../items/item-entity';
import { holdThing } from './held-thing';
import { showWays } from './show-way';

/** What an editor of things does in the world: a click chooses the next thing, and handles stand on the chosen one. */
export const thingEditingPart: WorldPart = {
  name: 'thing editing',
  views: ['deep', 'photo'],
  enter(client) {
    let release: End | undefined;
    let choosing: End | undefined;
    /** Handles are fetched: by the time they are there, another thing may be in edit. */
    let turn = 0;

    const letGo = () => {
      turn++;
      release?.();
      release = undefined;
    };
    const take = async (objectId: string | undefined) => {
      letGo();
      const now = turn;
      const thing = client.things.find(objectId ?? '');
      if (!thing) return;
      const end = await holdThing(client, thing);
      if (now === turn && !thing.destroyed) release = end;
      else end();
    };
    const end = client.inbox.take('itemEdit', (_, { value, objectId }) => {
      if (value) {
        choosing ??= chooseByClick(client);
        void take(objectId);
      } else stop();
    });
    const stop = () => {
      choosing?.();
      choosing = undefined;
      letGo();
    };
    const endWays = showWays(client);
    return () => {
      end();
      endWays();
      stop();
    };
  },
};

/** Things do nothing while their editor is open: a click opens them in it. */
function chooseByClick(client: Client): End {
  const { picker } = client.display;
  return client.pointer.add<ItemEntity>('held', {
    find: () => (picker.pick?.entity instanceof ItemEntity ? picker.pick.entity : undefined),
    name: ({ name }) => name,
    click: ({ dbObject }) => client.postMessage('editObject', { object: dbObject }),
  });
}
