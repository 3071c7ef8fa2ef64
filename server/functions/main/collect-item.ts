import { ownsItem } from '../../../src/model/rights';
import { outOfReach } from '../../attendance';
import { moveItem, Refusal, roomOf, settle } from '../../wealth';
import { defineFunction } from '../registry';
import { bagIn, thingIn } from './things/bag';
import { mayMakeKey } from './things/keys';

defineFunction('collectItem', async ({ room, item, request }, { signedIn, platform }) => {
  const { uid } = signedIn();
  const refused = await outOfReach(platform, uid, room, item);
  return settle(platform.documents, { by: uid, reason: 'collect', request, refused }, async (deal) => {
    const floor = roomOf(room);
    const thing = await thingIn(deal, floor, item);
    const stays = thing.kind === 'npc' || (thing.static && !ownsItem({ uid }, thing));
    if (stays) throw new Refusal('unique');
    if (!(await mayMakeKey(deal, thing.owner || uid, thing))) throw new Refusal('notYours');
    return moveItem(deal, floor, await bagIn(deal, uid), item, 'all', { static: false, space: '' });
  });
});
