import { documents } from '../../src/catalogue';
import { thingElsewhere } from '../../src/model/elsewhere';
import type { ItemDocument } from '../../src/model/item';
import type { LedgerEntry } from '../../src/model/ledger';
import type { RoomRecord } from '../../src/model/room';
import type { Documents, Fields } from '../contracts';
import type { Deal } from './deal';
import type { Place } from './places';

/** What a thing shows may be among the media of the room that it leaves: it takes their addresses along. */
export async function withItsLook(deal: Deal, from: Place, thing: ItemDocument): Promise<ItemDocument> {
  const { room } = from.arrival;
  return room ? lookOf(thing, room, await deal.get(documents.rooms().at(room).path)) : thing;
}

const lookOf = (thing: ItemDocument, id: string, room: Fields | undefined): ItemDocument =>
  room ? thingElsewhere(thing, { ...(room as unknown as RoomRecord), id }) : thing;

/** Things that people took earlier came without. The ledger knows from which room each is. */
export async function bringLooksAfter(store: Documents): Promise<void> {
  const taken = await store.query('ledger', { where: [['reason', '==', 'collect']] });
  for (const { movements, answer } of taken.values() as Iterable<unknown> as Iterable<LedgerEntry>) {
    const { objectId } = (JSON.parse(answer) ?? {}) as ItemDocument;
    const [, id] = /^roomObjects\/([^/]+)\//.exec(movements[0]?.from ?? '') ?? [];
    const room = id && objectId && (await store.get(documents.rooms().at(id).path));
    if (!room) continue;
    const path = `${movements[0]!.to}/${objectId}`;
    const thing = (await store.get(path)) as ItemDocument | undefined;
    if (thing && JSON.stringify(lookOf(thing, id, room)) !== JSON.stringify(thing))
      await store.transact(path, (now) => now && (lookOf(now as ItemDocument, id, room) as Fields));
  }
}
