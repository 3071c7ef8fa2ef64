import { isDeepStrictEqual } from 'node:util';
import { documents, isId } from '../../src/catalogue';
import { itemOf, type ItemDocument } from '../../src/model/item';
import { DEFAULT_WORLD } from '../../src/model/platform';
import { roomOfKey } from '../../src/model/rights';
import { isTitle } from '../../src/model/titles';
import type { Fields } from '../contracts';
import { piecesOf } from './amounts';
import { isContainer, takeAlong, thingsInside } from './containers';
import type { Deal } from './deal';
import { withItsLook } from './looks';
import { isIssuer, nameOf, type Account } from './money';
import type { Place } from './places';
import { Refusal } from './refusal';

/** Older records of single things name no number. */
const piecesIn = (item: ItemDocument) => Number(item.quantity) || 1;

/**
 * Moves so many pieces of a thing from place to place. Of two who reach for it one gets it, the other a refusal.
 * `changes` says what is new about it there, such as where it stands. Answers with the record in the new place.
 */
export async function moveItem(
  deal: Deal,
  from: Place,
  to: Place,
  objectId: string,
  quantity: number | 'all' = 1,
  changes: Partial<ItemDocument> = {},
): Promise<ItemDocument> {
  const { item: there, pieces, whole } = await takeOut(deal, from, objectId, quantity);
  // Wherever one was left in earlier years, it comes back to its holder.
  if (isTitle(there) && there.owner !== to.arrival.owner) throw new Refusal('unique');
  const item = await withItsLook(deal, from, there);
  const keepsId = whole && !to.renumbers && !(await deal.get(`${to.path}/${objectId}`));
  const id = keepsId ? objectId : deal.newId();
  await takeAlong(deal, { ...item, objectId }, { from, to, keepsId });
  const arrived = await putIn(deal, to, { ...item, objectId: id, quantity: pieces, ...changes });
  note(deal, from.path, to.path, item, pieces);
  if (from.owner && to.owner) deal.owners.push(from.owner, to.owner);
  return arrived;
}

/**
 * A world gives something that was not there before, such as `recipeOf(document).toItem().storedForm()`. Anybody may
 * found a world and write its recipes: they make neither keys of rooms nor what another world has.
 */
export async function makeItem(
  deal: Deal,
  by: Account,
  to: Place,
  item: ItemDocument,
  quantity = 1,
): Promise<ItemDocument> {
  if (roomOfKey(item) || !(await mayMake(deal, by, item))) throw new Refusal('notYours');
  return bringForth(deal, by, to, item, quantity);
}

/** Whoever calls this has found out that the person may have the room's key. */
export const makeKeyOf = (
  deal: Deal,
  by: Account,
  to: Place,
  key: ItemDocument,
  room: string,
): Promise<ItemDocument> => bringForth(deal, by, to, { ...key, param: { room } }, 1);

async function mayMake(deal: Deal, by: Account, { recipeId = '', tokenId }: ItemDocument): Promise<boolean> {
  if (by.kind !== 'event' || by.id === DEFAULT_WORLD) return true;
  const known = documents.recipes(DEFAULT_WORLD);
  if (isId(recipeId) && (await deal.get(known.at(recipeId).path))) return false;
  if (tokenId && (await deal.find(known.path, 'tokenId', tokenId)).size) return false;
  // By its recipe a thing is known to quests and to other recipes, by its token to the market.
  for (const sign of [recipeId, tokenId ?? ''])
    if (isId(sign) && !(await isIssuer(deal, by, sign))) return false;
  return true;
}

async function bringForth(
  deal: Deal,
  by: Account,
  to: Place,
  item: ItemDocument,
  quantity: number,
): Promise<ItemDocument> {
  const pieces = piecesOf(quantity);
  const arrived = await putIn(deal, to, { ...item, objectId: deal.newId(), quantity: pieces });
  note(deal, nameOf(by), to.path, item, pieces);
  return arrived;
}

/** So many pieces of a thing are used up, and are gone. What lay in it stays where that was. */
export async function useUp(
  deal: Deal,
  from: Place,
  objectId: string,
  quantity: number | 'all' = 1,
): Promise<ItemDocument> {
  const { item, pieces, whole } = await takeOut(deal, from, objectId, quantity);
  const inside = whole && (await thingsInside(deal, { ...item, objectId }, from));
  for (const path of inside ? inside.keys() : []) await takeFrom(deal, path, from);
  note(deal, from.path, 'used', item, pieces);
  return item;
}

/** Out of a container that is gone, with all that lies in it. */
async function takeFrom(deal: Deal, path: string, to: Place): Promise<void> {
  const thing = (await deal.get(path)) as ItemDocument;
  const [container, id] = [path.slice(0, path.lastIndexOf('/')), path.slice(path.lastIndexOf('/') + 1)];
  deal.remove(path);
  const keepsId = !(await deal.get(`${to.path}/${id}`));
  const from = { path: container, arrival: {}, stacks: true };
  await takeAlong(deal, { ...thing, objectId: id }, { from, to, keepsId });
  await putIn(deal, to, { ...thing, objectId: keepsId ? id : deal.newId() });
}

async function takeOut(deal: Deal, from: Place, objectId: string, quantity: number | 'all') {
  if (!isId(objectId)) throw new Refusal('gone');
  const path = `${from.path}/${objectId}`;
  const item = (await deal.get(path)) as ItemDocument | undefined;
  if (!item) throw new Refusal('gone');
  if (item.equipped) throw new Refusal('worn');
  const there = piecesIn(item);
  const pieces = quantity === 'all' ? there : piecesOf(quantity);
  if (pieces > there) throw new Refusal('soldOut');
  const whole = pieces === there;
  if (whole) deal.remove(path);
  else deal.set(path, { ...item, quantity: there - pieces } as unknown as Fields);
  return { item, pieces, whole };
}

async function putIn(deal: Deal, to: Place, item: ItemDocument): Promise<ItemDocument> {
  const arriving = { ...item, ...to.arrival };
  const like = to.stacks && (await findLike(deal, to, arriving));
  const arrived = like ? { ...like, ...to.arrival, quantity: piecesIn(like) + piecesIn(arriving) } : arriving;
  deal.set(`${to.path}/${arrived.objectId}`, arrived as unknown as Fields);
  return arrived;
}

/** A stack that differs in nothing but where it lies. */
async function findLike(
  deal: Deal,
  { path, arrival }: Place,
  item: ItemDocument,
): Promise<ItemDocument | undefined> {
  const { tokenId, recipeId } = item;
  // Each container has things of its own in it.
  if (item.masterpiece || !(tokenId || recipeId) || isContainer(item)) return undefined;
  const alike = await (tokenId
    ? deal.find(path, 'tokenId', tokenId)
    : deal.find(path, 'recipeId', recipeId!));
  const found = [...alike.values()] as ItemDocument[];
  // Containers that say the same of where they keep things may stand in different rooms.
  return found.find(
    (other) =>
      (!other.room || other.room === item.room) &&
      isDeepStrictEqual(nature({ ...arrival, ...other }), nature(item)),
  );
}

/** What differs between two stacks of the same thing, and may change while it stays what it is. */
const passing = new Set<string>([
  'objectId',
  'id',
  'quantity',
  'position',
  'rotation',
  'orientation',
  'space',
  'cost',
  'lastTransaction',
  'room',
  'wording',
] satisfies (keyof ItemDocument)[]);

/** What a thing is, wherever it lies. Older records say less of the same thing. */
export const nature = (item: ItemDocument) =>
  Object.entries({ ...itemOf(item).storedForm(), tokenId: item.tokenId || '' })
    .filter(([field]) => !passing.has(field))
    .sort();

function note(deal: Deal, from: string, to: string, item: ItemDocument, quantity: number): void {
  const { tokenId = '', name = '', thumbnail = '', wording } = item;
  deal.note({ from, to, token: tokenId, quantity, name, thumbnail, ...(wording && { wording }) });
}
