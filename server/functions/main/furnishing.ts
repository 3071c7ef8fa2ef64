/*
 * Moves furniture between a company's stock and the floor of a room. Both directions begin with
 * mustRun inside the deal, which reads the room, its world and the company and refuses whoever
 * lacks a right to either side. Placing sends one piece out and fixes it in place; returning takes
 * the whole pile back and loosens it.
 */
import { documents } from '../../../src/catalogue';
import type { ItemDocument } from '../../../src/model/item';
import { DEFAULT_WORLD } from '../../../src/model/platform';
import { editsRoom, runsCompany, worldOf, type Grounds } from '../../../src/model/rights';
import type { RoomRecord } from '../../../src/model/room';
import { companyStockOf, moveItem, Refusal, roomOf, settle, type Deal } from '../../wealth';
import { defineFunction } from '../registry';
import { thingIn } from './things/bag';

defineFunction(
  'placeStock',
  async ({ company, item, room, request, ...placement }, { signedIn, platform }) => {
    const { uid } = signedIn();
    return settle(platform.documents, { by: uid, reason: 'drop', request }, async (deal) => {
      const { ar } = await mustRun(deal, uid, company, room);
      const { rotation, orientation, space = '0', position } = placement;
      // The order matters, as later entries win. In an ar room a position of 3, 0, 2 is replaced
      // by 0, 0, 0 and the space by 0, whatever the caller sent.
      const changes: Partial<ItemDocument> = {
        ...{ position, space, static: true, scale: { x: 1, y: 1, z: 1 } },
        ...(rotation && { rotation }),
        ...(orientation !== undefined && { orientation }),
        // Seen through a camera only, on its marker.
        ...(ar && { kind: 'AR', position: { x: 0, y: 0, z: 0 }, space: 0 }),
      };
      return moveItem(deal, companyStockOf(company), roomOf(room), item, 1, changes);
    });
  },
);

defineFunction('returnStock', async ({ company, item, room, request }, { signedIn, platform }) => {
  const { uid } = signedIn();
  await settle(platform.documents, { by: uid, reason: 'store', request }, async (deal) => {
    await mustRun(deal, uid, company, room);
    const { owner } = await thingIn(deal, roomOf(room), item);
    // What belongs to somebody else can't be put into the stock, even by those who run the room. A
    // thing without an owner can.
    if (owner && owner !== uid) throw new Refusal('notYours');
    // As it lay there, so that it joins the others again.
    await moveItem(deal, roomOf(room), companyStockOf(company), item, 'all', { static: false });
  });
});

/** Who edits one room of a company must not empty the stock of another. */
async function mustRun(deal: Deal, uid: string, company: string, room: string): Promise<RoomRecord> {
  const read = (path: string) => deal.get(path) as Promise<unknown>;
  const there = (await read(documents.rooms().at(room).path)) as RoomRecord | undefined;
  const world = worldOf(there);
  // The rights are judged on records read through the deal, not on anything the caller claims.
  // Records that don't exist come in as undefined.
  const grounds = {
    room: there,
    event: await read(documents.events().at(world).path),
    home: await read(documents.events().at(DEFAULT_WORLD).path),
    plot: await read(documents.mapPoints(world).at(room).path),
    company: await read(documents.companies().at(company).path),
  } as Grounds;
  // Two questions have to be answered with yes: whether the caller runs the company whose stock is
  // touched, and whether they may edit this room.
  if (!runsCompany({ uid }, grounds)) throw new Refusal('notYours');
  // If the room belongs to another company, the one named is left out, so that running it gives no
  // right over the room. The caller then needs other grounds for editing there.
  const own = there?.company === company ? grounds : { ...grounds, company: undefined };
  if (!there || !editsRoom({ uid }, own)) throw new Refusal('notYours');
  return there;
}
