import { documents, isId } from '../../../../src/catalogue';
import { idText } from '../../../../src/model/ids';
import type { ItemDocument } from '../../../../src/model/item';
import { DEFAULT_WORLD, KEY_RECIPE } from '../../../../src/model/platform';
import { recipeOf, type RecipeDocument } from '../../../../src/model/recipe';
import { editsRoom, roomOfKey, worldOf, type Grounds } from '../../../../src/model/rights';
import type { RoomRecord } from '../../../../src/model/room';
import { makeKeyOf, world, type Deal } from '../../../wealth';
import { HttpFault } from '../../../web/http';
import { bagIn } from './bag';

/**
 * Whether somebody may bring a thing into being. Anybody with an account puts new things on a floor, whatever is
 * written on them: without this question they would make themselves the key of every room.
 */
export async function mayMakeKey(deal: Deal, uid: string, item: ItemDocument): Promise<boolean> {
  const id = roomOfKey(item);
  if (!id) return true;
  if (!isId(id)) return false;
  const room = await deal.get(documents.rooms().at(id).path);
  return !room || editsRoom({ uid }, await groundsOf(deal, { ...room, id } as RoomGrounds));
}

type RoomGrounds = NonNullable<Grounds['room']> & { id: string; event?: unknown; company?: unknown };

/** The records that say who may edit a room, as they are in this step. */
export async function groundsOf(deal: Pick<Deal, 'get'>, room: RoomGrounds): Promise<Grounds> {
  const event = worldOf(room);
  const company = idText(room.company);
  const read = async <T>(path: string) => (await deal.get(path)) as T | undefined;
  return {
    room,
    event: await read(documents.events().at(event).path),
    home: await read(documents.events().at(DEFAULT_WORLD).path),
    plot: await read(documents.mapPoints(event).at(room.id).path),
    company: isId(company) ? await read(documents.companies().at(company).path) : undefined,
  };
}

interface Named {
  id: string;
  key: string;
}

/** A key's name, with what the room calls its keys in other languages. */
export function calledKey(
  name: string,
  wording: RoomRecord['wording'] = [],
): Pick<ItemDocument, 'name' | 'wording'> {
  const lines = wording.filter((line) => Object.values(line).includes(name));
  return { name, ...(lines.length && { wording: lines }) };
}

/** Puts a key that opens the room into somebody's bag. */
export async function giveKey(
  deal: Deal,
  uid: string,
  { id, key, event = DEFAULT_WORLD, wording }: Pick<RoomRecord, 'wording'> & Named & { event?: string },
): Promise<ItemDocument> {
  const made = { ...(await keyRecipe(deal, event)).toItem().storedForm(), ...calledKey(key, wording) };
  return makeKeyOf(deal, world(event), await bagIn(deal, uid), made, id);
}

/** The same of a room as it is now; nothing where it has no lock. */
export async function giveKeyOf(deal: Deal, uid: string, id: string): Promise<void> {
  const room = (await deal.get(documents.rooms().at(id).path)) as Partial<RoomRecord> | undefined;
  const { key, wording } = room ?? {};
  if (key) await giveKey(deal, uid, { id, key: String(key), event: worldOf(room), wording });
}

/** Guests have no bag: their keys wait for the account that they make. */
const owedTo = (guest: string) => `guestKeys/${guest}`;

export async function oweKey(deal: Deal, guest: string, room: string): Promise<void> {
  const { rooms = [] } = ((await deal.get(owedTo(guest))) ?? {}) as { rooms?: string[] };
  deal.set(owedTo(guest), { rooms: [...rooms, room] });
}

export async function handKeysOver(deal: Deal, guest: string, uid: string): Promise<void> {
  const { rooms = [] } = ((await deal.get(owedTo(guest))) ?? {}) as { rooms?: string[] };
  for (const room of rooms) await giveKeyOf(deal, uid, room);
  if (rooms.length) deal.remove(owedTo(guest));
}

async function keyRecipe(deal: Deal, event: string) {
  for (const each of new Set([event, DEFAULT_WORLD])) {
    const found = await deal.get(documents.recipes(each).at(KEY_RECIPE).path);
    if (found) return recipeOf(found as RecipeDocument);
  }
  throw new HttpFault(404, 'This world has no keys.');
}
