import { documents } from '../../../../src/catalogue';
import { idText } from '../../../../src/model/ids';
import type { ItemDocument } from '../../../../src/model/item';
import type { Fields } from '../../../contracts';
import { bagOf, Refusal, type Deal, type Place } from '../../../wealth';

/** Somebody's bag, in which things arrive in the world that the person is in. */
export async function bagIn(deal: Deal, uid: string): Promise<Place> {
  return bagOf(uid, idText((await deal.get(documents.users().at(uid).path))?.event));
}

export async function thingIn(deal: Deal, { path }: Pick<Place, 'path'>, id: string): Promise<ItemDocument> {
  const item = (await deal.get(`${path}/${id}`)) as ItemDocument | undefined;
  if (!item) throw new Refusal('gone');
  return { ...item, objectId: id };
}

/** Changes one piece of a thing in a bag: it leaves its stack, which stays as it is. */
export async function changeOne(
  deal: Deal,
  uid: string,
  id: string,
  changes: Partial<ItemDocument>,
): Promise<ItemDocument> {
  const { path } = bagOf(uid);
  const item = await thingIn(deal, { path }, id);
  const pieces = Number(item.quantity) || 1;
  if (pieces > 1) deal.set(`${path}/${id}`, { ...item, quantity: pieces - 1 } as unknown as Fields);
  const changed = { ...item, ...changes, quantity: 1, objectId: pieces > 1 ? deal.newId() : id };
  deal.set(`${path}/${changed.objectId}`, changed as unknown as Fields);
  return changed;
}
