import { documents, realtimePaths } from '../../../src/catalogue';
import { awayFrom } from '../../attendance';
import { bagOf, moveItem, Refusal, roomOf, settle } from '../../wealth';
import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';
import { thingIn } from './things/bag';
import { mayMakeKey } from './things/keys';

defineFunction('dropItem', async ({ item, room, position, space = '', request }, { signedIn, platform }) => {
  const { uid } = signedIn();
  const refused = await awayFrom(platform, uid, room);
  const order = { by: uid, reason: 'drop', request, refused } as const;
  const dropped = await settle(platform.documents, order, async (deal) => {
    if (!(await deal.get(documents.rooms().at(room).path)))
      throw new HttpFault(404, 'There is no such room.');
    const bag = bagOf(uid);
    const thing = await thingIn(deal, bag, item);
    // Whoever found the key of somebody's room on a floor could not tell it from one that was made up.
    if (thing.masterpiece || thing.undroppable || !(await mayMakeKey(deal, uid, thing)))
      throw new Refusal('unique');
    return moveItem(deal, bag, roomOf(room), item, 1, { position, space });
  });
  // Since a line was cut it has come into the bag and out again: it waits for nobody any more.
  await platform.realtime.remove(`${realtimePaths.leftInHand(room, uid).path}/${dropped.objectId}`);
  return dropped;
});
