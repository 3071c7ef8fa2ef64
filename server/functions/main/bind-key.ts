/*
 * Turns a key that lies in a room into a key to that room and moves it into the user's bag. Who
 * may edit the room can make any key; a holder of a master key can make plain ones. Checks, the
 * room's key name and the move belong to one deal.
 */
import { documents } from '../../../src/catalogue';
import { KEY_RECIPE } from '../../../src/model/platform';
import { editsRoom, ownsItem } from '../../../src/model/rights';
import type { RoomRecord } from '../../../src/model/room';
import { awayFrom } from '../../attendance';
import { bagOf, moveItem, Refusal, roomOf, settle, type Deal } from '../../wealth';
import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';
import { bagIn, thingIn } from './things/bag';
import { calledKey, groundsOf } from './things/keys';

defineFunction('bindKey', async ({ room: id, item, name, master, request }, { signedIn, platform }) => {
  const { uid } = signedIn();
  const refused = await awayFrom(platform, uid, id);
  return settle(platform.documents, { by: uid, reason: 'transfer', request, refused }, async (deal) => {
    const found = (await deal.get(documents.rooms().at(id).path)) as RoomRecord | undefined;
    if (!found) throw new HttpFault(404, 'There is no such room.');
    const room = { ...found, id };
    const edits = editsRoom({ uid }, await groundsOf(deal, room));
    // Without the right to edit, three things are needed: no master key is asked for, the room
    // already has a key name, and a master key to this room is in the bag.
    if (!edits && (master || !room.key || !(await holdsMasterKey(deal, uid, id))))
      throw new Refusal('notYours');
    const floor = roomOf(id);
    const key = await thingIn(deal, floor, item);
    // A key with an owner can be taken by that owner or by who edits the room.
    if (key.recipeId !== KEY_RECIPE || (key.owner && !edits && !ownsItem({ uid }, key)))
      throw new Refusal('notYours');
    // The first key gives the room its key name, and later ones leave it alone.
    if (!room.key) await deal.update(documents.rooms().at(id).path, { key: name });
    const param = { room: id, ...(master && { master }) };
    return moveItem(deal, floor, await bagIn(deal, uid), item, 1, {
      ...calledKey(name, room.wording),
      ...{ param, static: false, space: '' },
    });
  });
});

/** Master keys are made by who runs the room alone; they make others. */
async function holdsMasterKey(deal: Deal, uid: string, room: string): Promise<boolean> {
  const keys = await deal.find(bagOf(uid).path, 'param.room', room);
  // Other things in the bag may point to the room too, so the recipe is compared as well.
  return [...keys.values()].some(
    ({ recipeId, param }) => recipeId === KEY_RECIPE && (param as { master?: unknown }).master === true,
  );
}
