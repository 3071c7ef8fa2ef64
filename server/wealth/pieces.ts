import type { ItemDocument } from '../../src/model/item';
import type { Fields } from '../contracts';
import type { Deal } from './deal';
import { bagOf, type Place } from './places';
import { Refusal } from './refusal';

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

/** Puts a piece on or takes it off. In each place one is worn: what was there before comes off. */
export async function wear(deal: Deal, uid: string, id: string, on: boolean): Promise<ItemDocument> {
  const { path } = bagOf(uid);
  const { where = '' } = await thingIn(deal, { path }, id);
  for (const [other, worn] of on && where ? await deal.find(path, 'where', where) : [])
    if (worn.equipped) deal.set(`${path}/${other}`, { ...worn, equipped: false });
  return changeOne(deal, uid, id, { equipped: on });
}
