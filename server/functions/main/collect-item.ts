import { documents } from '../../../src/catalogue';
import { ownsItem } from '../../../src/model/rights';
import { hasJustLeft, outOfReach } from '../../attendance';
import { moveItem, Refusal, roomOf, settle } from '../../wealth';
import { defineFunction } from '../registry';
import { bagIn, thingIn } from './things/bag';
import { mayMakeKey } from './things/keys';

defineFunction('collectItem', async ({ room, item, request }, { signedIn, platform, read }) => {
  const { uid } = signedIn();
  // A page that closes asks for what its user has in hand, and its line is often gone before that is heard.
  const isOwn = ownsItem({ uid }, await read(documents.roomItems(room).at(item)));
  const comesAlong = isOwn && (await hasJustLeft(platform, uid, room));
  const refused = comesAlong ? undefined : await outOfReach(platform, uid, room, item);
  return settle(platform.documents, { by: uid, reason: 'collect', request, refused }, async (deal) => {
    const floor = roomOf(room);
    const thing = await thingIn(deal, floor, item);
    const stays = thing.kind === 'npc' || (thing.static && !ownsItem({ uid }, thing));
    if (stays) throw new Refusal('unique');
    if (!(await mayMakeKey(deal, thing.owner || uid, thing))) throw new Refusal('notYours');
    return moveItem(deal, floor, await bagIn(deal, uid), item, 'all', { static: false, space: '' });
  });
});
