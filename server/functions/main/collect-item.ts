import { documents } from '../../../src/catalogue';
import { ownsItem } from '../../../src/model/rights';
import { hasJustLeft, outOfReach } from '../../attendance';
import { settle } from '../../wealth';
import { defineFunction } from '../registry';
import { collect } from './things/collect';

defineFunction('collectItem', async ({ room, item, request }, { signedIn, platform, read }) => {
  const { uid } = signedIn();
  // A page that closes asks for what its user has in hand, and its line is often gone before that is heard.
  const isOwn = ownsItem({ uid }, await read(documents.roomItems(room).at(item)));
  const comesAlong = isOwn && (await hasJustLeft(platform, uid, room));
  const refused = comesAlong ? undefined : await outOfReach(platform, uid, room, item);
  return settle(platform.documents, { by: uid, reason: 'collect', request, refused }, (deal) =>
    collect(deal, uid, room, item),
  );
});
