import { isDeepStrictEqual } from 'node:util';
import type { Fields } from '../../contracts';
import { blockedBy, type RoomObject } from '../../../src/game/ground';
import { listsShownBy, type Reactive } from '../../../src/model/actions';
import { documents, isId } from '../../../src/catalogue';
import { isMadeByHand, workAt } from '../../../src/model/crafting';
import { itemOf, type ItemDocument } from '../../../src/model/item';
import { companyOf, ownsItem, worldOf } from '../../../src/model/rights';
import { pointOf, type StoredPoint } from '../../../src/model/spacial';
import { everyone, idIn, type Families, type Write } from './family';
import { isFindable, isHandled, isWithin } from './placing';
import {
  administersCompany,
  editsRoomAt,
  hasAccount,
  isEventAdmin,
  isOfCompany,
  isOwn,
  isPlatformAdmin,
  isPresent,
} from './roles';
import { takesPart } from '../presence';
import { withoutDoorPasswords } from './door-passwords';
import { hasWorth, makesWorth, usesUp } from './wealth';

export const items: Families = {
  'roomObjects/{room}/itens/{item}': {
    largest: 100_000,
    read: (request) => editsRoomAt(request, request.at.room!) || withoutDoorPasswords,
    write: writesRoomItem,
  },
  'user-container/{uid}/itens/{item}': {
    largest: 100_000,
    read: isOwn,
    write: (request) => isPlatformAdmin(request) || (isOwn(request) && usesUp(request)),
  },
  'harvests/{uid}': { largest: 100_000, read: isOwn, write: isPlatformAdmin },
  'container/{container}/itens/{item}': { largest: 100_000, read: isPresent, write: isPlatformAdmin },
  'company-container/{company}/itens/{item}': {
    largest: 100_000,
    read: isPresent,
    // What lies in a stock can be sold, worked and carried away: it is no more a company's to invent than a bag's.
    write: (request) => isPlatformAdmin(request) || (administersCompany(request) && usesUp(request)),
  },
  'company-dresses/{company}/itens/{item}': { largest: 100_000, read: everyone, write: administersCompany },
  'dresses/{id}': { largest: 100_000, read: everyone, write: isPlatformAdmin },
  'npcs/{npc}/container/{item}': { largest: 100_000, read: isPresent, write: isPlatformAdmin },
  'user-packs/{id}': { largest: 100_000, read: isPresent, write: writesOwn },
  'recipeChangeRequest/{id}': {
    largest: 50_000,
    read: isPlatformAdmin,
    write: (request) => isPlatformAdmin(request) || (hasAccount(request) && !request.before),
  },
};

function writesOwn(request: Write): boolean {
  const { caller, before, after } = request;
  return (
    hasAccount(request) && [before, after].every((record) => !record || idIn(record, 'uid') === caller!.uid)
  );
}

/** How a loose item changes when somebody picks it up, pushes it or uses it up. */
const loose = new Set([
  'position',
  'rotation',
  'orientation',
  'space',
  'room',
  'location',
  'event',
  'lastTransaction',
]);

function writesRoomItem(request: Write): boolean {
  const { at, before, after } = request;
  if (!isPresent(request)) return false;
  if ((makesWorth(request) || offersGain(request)) && !isPlatformAdmin(request)) return false;
  if (showsTasks(request)) return false;
  if (ownsItem(request.caller, before as Partial<ItemDocument>) || editsRoomAt(request, at.room!))
    return true;
  if (!takesPart(request, at.room!)) return false;
  if (!before) return hasAccount(request) && (!after || (isWithin(after) && isPlaced(request, after)));
  if (before.static === true && !(after && isHandled(before))) return false;
  if (hasWorth(before) && piecesIn(after) < piecesIn(before)) return false;
  if (!after) return hasAccount(request);
  const [was, is] = [before, after].map((fields) => formOf(at.item!, fields)) as [Fields, Fields];
  return isFindable(request, was, is) && changesLittle(was, is);
}

/** What is worth something is collected by `collectItem`: whoever took it away here would destroy what others own. */
const piecesIn = (thing: Fields | undefined): number => (thing ? Number(thing.quantity) || 1 : 0);

/** What is found at a thing comes out of nothing: only those who run the world say where there is any. */
function offersGain(request: Write): boolean {
  const { at, before, after } = request;
  const added = offered(after).filter((recipe) => !offered(before).includes(recipe));
  return bringsGain(request, added, worldOf(request.lookUp(`rooms/${at.room}`)));
}

/** The same for a room that comes into another world with all that stands in it. */
export const bringsGainAlong = (request: Write, room: string, world: string): boolean =>
  bringsGain(request, request.find(documents.roomItems(room).path).flatMap(offered), world);

const offered = (thing?: Fields) => workAt(thing as ItemDocument).map(({ recipe }) => String(recipe));

function bringsGain(request: Write, recipes: string[], world: string): boolean {
  const isCraft = (recipe: string) =>
    isId(recipe) && isMadeByHand(idIn(request.lookUp(documents.recipes(world).at(recipe).path), 'kind'));
  return !recipes.every(isCraft) && !isEventAdmin(request, world);
}

/** A list of tasks that hangs in a room is open to all who come in: the company's own people put it up. */
function showsTasks(request: Write): boolean {
  const { at, before, after } = request;
  const lists = listsIn(after).filter((list) => !listsIn(before).includes(list));
  return lists.length > 0 && !isOfCompany(request, companyOf(request.lookUp(`rooms/${at.room}`) ?? {}));
}

/** The same for a room that comes to another company. */
export const showsTasksThen = (request: Write, room: string, company: string): boolean =>
  request.find(documents.roomItems(room).path).some((thing) => listsIn(thing).length > 0) &&
  !isOfCompany(request, company);

const listsIn = (thing?: Fields) => (thing ? listsShownBy(thing as Reactive) : []);

/** Tiles that a thing may block in a room of others. */
const LARGEST_GUEST = 100;

/** A new item belongs to whoever puts it down, to nobody, or to whom it belonged in the bag. */
function isPlaced(request: Write, item: Fields): boolean {
  const { caller, at } = request;
  if (
    blockedBy(item as unknown as RoomObject).some(
      ({ width = 1, height = 1 }) => width * height > LARGEST_GUEST,
    )
  )
    return false;
  const owner = idIn(item, 'owner');
  if (owner === '' || owner === caller!.uid) return true;
  return idIn(request.now(`user-container/${caller!.uid}/itens/${at.item}`), 'owner') === owner;
}

/** Compared in the form of today, since saving an older record also brings it up to date. */
const formOf = (item: string, fields: Fields): Fields & ItemDocument =>
  // Reading an item without an id or a token gives it a new one each time.
  itemOf({
    ...fields,
    objectId: fields.objectId || item,
    tokenId: fields.tokenId || '-',
  } as ItemDocument).storedForm() as Fields & ItemDocument;

function changesLittle(was: Fields & ItemDocument, is: Fields & ItemDocument): boolean {
  return Object.keys({ ...was, ...is }).every((name) => {
    if (name === 'quantity' && is.quantity !== was.quantity)
      return Number(is.quantity) <= Number(was.quantity) && Number(is.quantity) > 0;
    // Whoever moves a thing first notes where it belongs.
    if (name === 'home' && !was.home)
      return (
        !is.home ||
        (isSamePoint(is.home.position, was.position) && isSamePoint(is.home.rotation, was.rotation))
      );
    if (name === 'triggers')
      return isDeepStrictEqual(withoutContents(was.triggers), withoutContents(is.triggers));
    return loose.has(name) || isDeepStrictEqual(was[name], is[name]);
  });
}

function isSamePoint(one: StoredPoint | undefined, other: StoredPoint | undefined): boolean {
  const [a, b] = [pointOf(one), pointOf(other)];
  return a.x === b.x && a.y === b.y && a.z === b.z;
}

/** Anybody puts things into a container; what else the item does is its owner's. */
function withoutContents(triggers: unknown): unknown {
  return JSON.parse(
    JSON.stringify(triggers ?? {}, (name, value: unknown) => (name === 'itens' ? undefined : value)),
  );
}
