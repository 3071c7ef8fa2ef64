/*
 * Creates plots and rooms with their deeds, and gives those who may edit a room a title or a key
 * to it. Reads, checks and writes of each function run in one `settle` deal. A new place has one
 * id, shared by its room, its deed and, for a plot, its point on the map. `ownRoom` guards what is
 * done to an existing room, and `tokenOf` decides which token a place gets and whether the event's
 * world may issue it.
 */
import { documents } from '../../../src/catalogue';
import { itemOf, type ItemDocument } from '../../../src/model/item';
import { BOUGHT_PLOT, USUAL_PRICE, type MapPoint } from '../../../src/model/map-point';
import { DEFAULT_WORLD, platform as known } from '../../../src/model/platform';
import { editsRoom, worldOf } from '../../../src/model/rights';
import { plotInRoom, plotOnMap, type RoomRecord } from '../../../src/model/room';
import { plotPicture } from '../../../src/model/room/plot-grounds';
import { GeoPoint, type Fields } from '../../contracts';
import { HttpFault } from '../../web/http';
import { keepsWallet, person, Refusal, settle, world, type Account, type Deal } from '../../wealth';
import { unitsOf } from '../../wealth/amounts';
import { isIssuer, nameOf } from '../../wealth/money';
import { newMint, uniqueAt, type Unique } from '../../wealth/nfts';
import { documentOf } from '../../wealth/token-documents';
import { defineFunction } from '../registry';
import { bagIn } from './things/bag';
import { giveKey, groundsOf } from './things/keys';

const LONGEST_NAME = 120;

function nameFrom(text: string): string {
  const name = text.trim();
  // Measured after trimming: 120 characters pass, 121 don't, and spaces alone are no name.
  if (!name || name.length > LONGEST_NAME) throw new HttpFault(400, 'This is no name.');
  return name;
}

/** The room, to those alone who may edit it. */
async function ownRoom(deal: Deal, uid: string, id: string): Promise<RoomRecord> {
  const found = (await deal.get(documents.rooms().at(id).path)) as RoomRecord | undefined;
  if (!found) throw new HttpFault(404, 'There is no such room.');
  // The id asked for is laid over the stored record; `titleOf` later takes it from there.
  const room = { ...found, id };
  if (!editsRoom({ uid }, await groundsOf(deal, room))) throw new Refusal('notYours');
  return room;
}

/** The one token that stands for a plot. */
function writeDeed(
  deal: Deal,
  mint: string,
  holder: Account,
  token: string,
  { id, name, ...more }: Fields & { id: string; name: string },
): void {
  // The fixed names come after the spread, so nothing in `more` can replace them. A plot's deed
  // also lists latitude, longitude and map, a building's x, y, map and father.
  const attributes = { ...more, id, room: id, address: name, tokenId: token };
  const deed: Unique = {
    ...{
      mint,
      name,
      holder: nameOf(holder),
      image: plotPicture(id),
      description: '',
      uri: documentOf(token, id),
    },
    attributes: Object.entries(attributes).map(([trait_type, value]) => ({ trait_type, value })),
  };
  // The path is made from the mint, which a map point keeps as `nft`; that is how a sale finds the
  // deed again.
  write(deal, uniqueAt(mint), deed);
}

const write = (deal: Deal, path: string, record: object) => deal.set(path, { ...record } as Fields);

/**
 * The platform's land and buildings have a token each, which is its own world's to issue. What is built in a world of
 * somebody's own is called by a token that nobody knows yet.
 */
async function tokenOf(deal: Deal, event: string, own: 'terrainToken' | 'buildingToken', fresh: string) {
  // In the default world places share the configured token of their kind; elsewhere the fresh mint
  // serves, so each place gets a token of its own.
  const token = event === DEFAULT_WORLD ? known[own] : fresh;
  if (!(await isIssuer(deal, world(event), token))) throw new Refusal('notYours');
  return token;
}

/** Plot, deed and room come into being together, or not at all. */
defineFunction('layOutPlot', async (plot, { signedIn, platform }) => {
  const { uid } = signedIn();
  const { event, latitude, longitude, city = '', neighbour = '', request } = plot;
  const name = nameFrom(plot.name);
  if (Math.abs(latitude) > 90 || Math.abs(longitude) > 180)
    throw new HttpFault(400, 'This place is on no map.');
  // `||` treats 0 like a missing price, so both become `USUAL_PRICE`.
  const price = plot.price || USUAL_PRICE;
  // Called for its check alone, before a deal begins.
  unitsOf(price);
  // Names the deed and, outside the default world, becomes the plot's token as well.
  const mint = newMint();
  return settle(platform.documents, { by: uid, reason: 'plot', about: name, request }, async (deal) => {
    // Whoever lays out a plot must keep the wallet of the event's world, as that world will hold
    // the deed.
    if (!(await keepsWallet(deal, uid, world(event)))) throw new Refusal('notYours');
    const token = await tokenOf(deal, event, 'terrainToken', mint);
    const id = deal.newId();
    const place = { latitude, longitude };
    const point: MapPoint = {
      ...{ id, room: id, nft: mint, name, price, city, neightbour: neighbour, block: 1, owner: '' },
      ...{ icon: plotPicture(id), token, location: new GeoPoint(latitude, longitude) },
    };
    // The world holds the deed until `buyPlot` hands it to a buyer; the point's empty `owner` says
    // the same.
    writeDeed(deal, mint, world(event), token, { id, name, ...place, map: event });
    write(deal, documents.mapPoints(event).at(id).path, point);
    const room = plotOnMap(name, mint, { lat: latitude, lng: longitude });
    write(deal, documents.rooms().at(id).path, { ...room, id, event });
    return { room: id };
  });
});

defineFunction('buildRoom', async ({ father, name: wished, at, request }, { signedIn, platform }) => {
  const { uid } = signedIn();
  const name = nameFrom(wished);
  const mint = newMint();
  // Without a place the room stands at 0, 0; if just one coordinate is missing, that one becomes
  // 0.
  const { x = 0, y = 0 } = at ?? {};
  return settle(platform.documents, { by: uid, reason: 'plot', about: name, request }, async (deal) => {
    // The event is taken from the surrounding room and not from the request, so a room is built in
    // the same world as its father.
    const event = worldOf(await ownRoom(deal, uid, father));
    const token = await tokenOf(deal, event, 'buildingToken', mint);
    const id = deal.newId();
    // Unlike a plot, a building belongs to its builder from the start.
    writeDeed(deal, mint, person(uid), token, { id, name, x, y, map: event, father });
    // Whoever builds it furnishes it, whoever else runs the room around it.
    const room = { ...plotInRoom(name, mint, father, { x, y }), id, event, user: uid };
    write(deal, documents.rooms().at(id).path, room);
    return { room: id };
  });
});

defineFunction('takeTitle', async ({ room: id, request }, { signedIn, platform }) => {
  const { uid } = signedIn();
  const fresh = newMint();
  return settle(platform.documents, { by: uid, reason: 'transfer', request }, async (deal) => {
    const room = await ownRoom(deal, uid, id);
    const event = worldOf(room);
    const { path, arrival } = await bagIn(deal, uid);
    // The fixed name allows one title for a room in each bag: room `7` gives `r7`. Asking again
    // finds that item and returns it, with nothing issued or noted a second time.
    const place = `${path}/r${id}`;
    const before = (await deal.get(place)) as ItemDocument | undefined;
    if (before) return before;
    // Anybody calls a room of their own a whole block: land lies on the map.
    const isLand = Boolean(room.block && (await deal.get(documents.mapPoints(event).at(id).path)));
    const token = await tokenOf(deal, event, isLand ? 'terrainToken' : 'buildingToken', fresh);
    // The token and the arrival fields come last, so they win over the same fields in the stored
    // form.
    const title = { ...itemOf(titleOf(room, isLand)).storedForm(), tokenId: token, ...arrival };
    write(deal, place, title);
    const { name = '', thumbnail = '' } = title;
    // The title is written straight into the bag, so its way there from the world is noted here by
    // hand.
    deal.note({
      from: nameOf(world(event)),
      to: path,
      token,
      quantity: 1,
      name,
      thumbnail,
    });
    return title;
  });
});

/** The title of a whole block is one of land, that of any other room one of a building. */
function titleOf({ id, roomName = '' }: RoomRecord, isLand: boolean): ItemDocument {
  const form = isLand
    ? { thumbnail: plotPicture(id), dimension: { x: 0.1, y: 0.1, z: 0.1 }, reach: 1 }
    : { thumbnail: BOUGHT_PLOT, dimension: { x: 10, y: 10, z: 1 }, reach: 5 };
  // The `terrain` action stands here twice, as a click trigger and as the item's own `kind` and
  // `param`; both must name the same room.
  return {
    ...form,
    objectId: `r${id}`,
    name: roomName,
    quantity: 1,
    triggers: { onClick: [{ kind: 'terrain', param: { room: id } }] },
    kind: 'terrain',
    param: { room: id },
  };
}

defineFunction('makeRoomKey', async ({ room: id, name, request }, { signedIn, platform }) => {
  const { uid } = signedIn();
  return settle(platform.documents, { by: uid, reason: 'transfer', request }, async (deal) => {
    const room = await ownRoom(deal, uid, id);
    // A room's existing key name wins and the one sent is ignored. For the first key a missing
    // name becomes empty text, which `nameFrom` refuses with 400.
    const key = room.key || nameFrom(name ?? '');
    // Written the first time only, so the name doesn't change under keys already handed out.
    if (!room.key) await deal.update(documents.rooms().at(id).path, { key });
    return giveKey(deal, uid, { id, key, event: worldOf(room), wording: room.wording });
  });
});
