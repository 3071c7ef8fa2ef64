import { documents } from '../../../../src/catalogue';
import type { ItemDocument } from '../../../../src/model/item';
import { DEFAULT_WORLD } from '../../../../src/model/platform';
import { editsRoom, type Grounds } from '../../../../src/model/rights';
import type { Deal } from '../../../wealth';

/**
 * Whether somebody may bring things into being that open rooms. Anybody with an account puts new things of any name
 * on a floor: without this question they would make themselves the key of every room.
 */
export async function mayMakeKey(deal: Deal, uid: string, item: ItemDocument): Promise<boolean> {
  const { door, room } = item.param ?? {};
  const opens = [item.name, door, room].filter((key): key is string => typeof key === 'string' && key !== '');
  for (const key of new Set(opens)) {
    for (const [id, found] of await deal.find(documents.rooms().path, 'key', key)) {
      if (!editsRoom({ uid }, await groundsOf(deal, { ...found, id } as RoomGrounds))) return false;
    }
  }
  return true;
}

type RoomGrounds = NonNullable<Grounds['room']> & { event?: unknown };

async function groundsOf(deal: Deal, room: RoomGrounds): Promise<Grounds> {
  const event = await deal.get(documents.events().at(String(room.event || DEFAULT_WORLD)).path);
  const home = await deal.get(documents.events().at(DEFAULT_WORLD).path);
  return { room, event: event as Grounds['event'], home: home as Grounds['home'] };
}
