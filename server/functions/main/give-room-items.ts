/*
 * Gives things that stand in rooms to another person while they stay where they are: only the
 * owner and the last transaction change. The whole list is worked through in one deal, and the
 * first thing that is gone, owned by another or a title ends it with a refusal.
 */
import { documents } from '../../../src/catalogue';
import { isGuest } from '../../../src/model/ids';
import type { ItemDocument } from '../../../src/model/item';
import { isTitle } from '../../../src/model/titles';
import { HttpFault } from '../../web/http';
import { person, Refusal, settle } from '../../wealth';
import { nameOf } from '../../wealth/money';
import { defineFunction } from '../registry';

defineFunction('giveRoomItems', async ({ to, items, request }, { signedIn, platform, read }) => {
  const { uid } = signedIn();
  if (to === uid || isGuest(to) || !(await read(documents.users().at(to))))
    throw new HttpFault(404, 'There is nobody who could take this.');
  await settle(platform.documents, { by: uid, reason: 'gift', request }, async (deal) => {
    for (const { room, item } of items) {
      const place = documents.roomItems(room).at(item).path;
      const thing = await deal.get(place);
      if (!thing) throw new Refusal('gone');
      // Here a thing without an owner is refused as well: the caller has to be named on it.
      if (thing.owner !== uid) throw new Refusal('notYours');
      if (isTitle(thing)) throw new Refusal('unique');
      deal.set(place, { ...thing, owner: to, lastTransaction: deal.signature });
      const { tokenId: token = '', name = '', thumbnail = '', quantity = 1 } = thing as ItemDocument;
      // Nothing is moved through moveItem here, so the line that says who gave what to whom is
      // noted by hand. A thing without a quantity counts as one.
      deal.note({ from: nameOf(person(uid)), to: nameOf(person(to)), token, quantity, name, thumbnail });
    }
  });
});
