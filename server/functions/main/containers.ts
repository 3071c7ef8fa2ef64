import { documents } from '../../../src/catalogue';
import { clickAction } from '../../../src/model/actions';
import type { ItemDocument } from '../../../src/model/item';
import type { Fields } from '../../contracts';
import { bagOf, containerOf, insideOf, moveItem, Refusal, roomOf, settle } from '../../wealth';
import { defineFunction } from '../registry';
import { bagIn, thingIn } from './things/bag';
import { mayMakeKey } from './things/keys';

defineFunction(
  'storeItem',
  async ({ item, room, container, quantity = 1, request }, { signedIn, platform }) => {
    const { uid } = signedIn();
    return settle(platform.documents, { by: uid, reason: 'store', request }, async (deal) => {
      const bag = bagOf(uid);
      if ((await thingIn(deal, bag, item)).masterpiece) throw new Refusal('unique');
      return moveItem(deal, bag, await insideOf(deal, room, container), item, quantity);
    });
  },
);

defineFunction(
  'takeStoredItem',
  async ({ item, room, container, quantity = 1, request }, { signedIn, platform }) => {
    const { uid } = signedIn();
    return settle(platform.documents, { by: uid, reason: 'collect', request }, async (deal) => {
      const inside = await insideOf(deal, room, container);
      const { room: home } = await thingIn(deal, inside, item);
      if (home && home !== room) throw new Refusal('notYours');
      return moveItem(deal, inside, await bagIn(deal, uid), item, quantity);
    });
  },
);

defineFunction('packItem', async ({ room, item, container, request }, { signedIn, platform }) => {
  const { uid } = signedIn();
  return settle(platform.documents, { by: uid, reason: 'store', request }, async (deal) => {
    const floor = roomOf(room);
    const thing = await thingIn(deal, floor, item);
    if (thing.static || thing.kind === 'npc' || item === container) throw new Refusal('unique');
    if (!(await mayMakeKey(deal, thing.owner || uid, thing))) throw new Refusal('notYours');
    return moveItem(deal, floor, await insideOf(deal, room, container), item, 'all');
  });
});

/**
 * Pages write these lists, so they only tell what is meant: each thing also has a record of its own in the room, out of
 * sight, and that record is what moves.
 */
defineFunction('openContainer', async ({ room, container }, { signedIn, platform }) => {
  const { uid } = signedIn();
  await settle(platform.documents, { by: uid, reason: 'store' }, async (deal) => {
    const floor = roomOf(room);
    const chest = await thingIn(deal, floor, container);
    const { itens } = clickAction(chest)?.param ?? {};
    if (!Array.isArray(itens)) return;
    for (const { objectId } of itens as ItemDocument[]) {
      const thing = objectId && ((await deal.get(`${floor.path}/${objectId}`)) as ItemDocument | undefined);
      if (thing && !thing.static && (await mayMakeKey(deal, thing.owner || uid, thing)))
        await moveItem(deal, floor, containerOf(container, room), objectId, 'all');
    }
    deal.set(documents.roomItems(room).at(container).path, withoutContents(chest) as Fields);
  });
});

function withoutContents(chest: ItemDocument): ItemDocument {
  return JSON.parse(
    JSON.stringify(chest, (name, value: unknown) => (name === 'itens' ? undefined : value)),
  ) as ItemDocument;
}
