import type { Client } from '../client/client';
import type { End, WorldPart } from '../client/part';
import { ItemEntity } from '../items/item-entity';
import { holdThing } from './held-thing';
import { showChosen } from './show-chosen';
import { showWays } from './show-way';
import { stepAside } from './step-aside';

/** What an editor of things does in the world: a click chooses the next thing, and handles stand on the chosen one. */
export const thingEditingPart: WorldPart = {
  name: 'thing editing',
  views: ['deep', 'photo'],
  enter(client) {
    let edited: string | undefined;
    let release: End | undefined;
    let choosing: End | undefined;
    let settling: End | undefined;
    let showing: End | undefined;
    /** Who has clicked on it sees it already. */
    let clicked: ItemEntity | undefined;
    /** Handles are fetched: by the time they are there, another thing may be in edit. */
    let turn = 0;

    const letGo = () => {
      turn++;
      document.body.classList.remove('hasHandles');
      release?.();
      release = undefined;
      settling?.();
      settling = undefined;
      showing?.();
      showing = undefined;
    };
    const hold = async () => {
      release?.();
      release = undefined;
      const now = ++turn;
      const thing = client.things.find(edited ?? '');
      document.body.classList.toggle('hasHandles', thing !== undefined);
      if (!thing) return;
      const end = await holdThing(client, thing);
      if (now === turn && !thing.destroyed) release = end;
      else end();
    };
    const stop = () => {
      choosing?.();
      choosing = undefined;
      letGo();
    };
    const end = client.inbox.take('itemEdit', (_, { value, objectId }) => {
      client.editing.editsThings = value;
      edited = value ? objectId : undefined;
      if (!value) return stop();
      choosing ??= chooseByClick(client, (thing) => (clicked = thing));
      letGo();
      settling = edited ? stepAside(client, edited) : undefined;
      const thing = client.things.find(edited ?? '');
      showing = thing && thing !== clicked ? showChosen(client, thing) : undefined;
      if (thing !== clicked) clicked = undefined;
      void hold();
    });
    const told = client.inbox.take('handles', (_, { mode }) => (client.editing.mode = mode));
    // New pictures and models have come into the room: what the handles held is gone.
    const rebuilt = client.things.on('rebuilt', () => void hold());
    const endWays = showWays(client);
    return () => {
      end();
      told();
      client.things.off(rebuilt);
      client.editing.editsThings = false;
      endWays();
      stop();
    };
  },
};

/** Things do nothing while their editor is open: a click opens them in it. */
function chooseByClick(client: Client, chosen: (thing: ItemEntity) => void): End {
  const { picker } = client.display;
  return client.pointer.add<ItemEntity>('held', {
    find: () => (picker.pick?.entity instanceof ItemEntity ? picker.pick.entity : undefined),
    name: ({ name }) => name,
    click(thing) {
      chosen(thing);
      client.postMessage('editObject', { object: thing.dbObject });
    },
  });
}
