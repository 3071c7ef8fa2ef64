/*
 * Moves a whole stack from a room's floor into a bag, once it is clear that the thing may leave
 * and that nobody gains a key they couldn't make.
 */
import { ownsItem } from '../../../../src/model/rights';
import type { ItemDocument } from '../../../../src/model/item';
import { moveItem, Refusal, roomOf, type Deal } from '../../../wealth';
import { bagIn, thingIn } from './bag';
import { mayMakeKey } from './keys';

/** Puts a thing that stands loose in a room into somebody's bag. */
export async function collect(deal: Deal, uid: string, room: string, item: string): Promise<ItemDocument> {
  const floor = roomOf(room);
  const thing = await thingIn(deal, floor, item);
  // A static thing leaves only with its owner, an npc with nobody.
  const stays = thing.kind === 'npc' || (thing.static && !ownsItem({ uid }, thing));
  if (stays) throw new Refusal('unique');
  // The owner answers for a key; where a thing has none, whoever picks it up does.
  if (!(await mayMakeKey(deal, thing.owner || uid, thing))) throw new Refusal('notYours');
  return moveItem(deal, floor, await bagIn(deal, uid), item, 'all', { static: false, space: '' });
}
