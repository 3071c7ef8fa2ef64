/*
 * Moves things between a person's bag, the floor of a room and the inside of a container there.
 * Each function first asks whether the caller is away or out of reach, and hands the answer to
 * settle as refused; the checks on the thing and the move itself then run on one deal. Opening a
 * container works from a list in the chest's action: it moves what may go inside and writes the
 * shortened list back.
 */
import { documents, isId } from '../../../src/catalogue';
import type { ActionParam } from '../../../src/model/actions';
import type { ItemDocument } from '../../../src/model/item';
import { isTitle } from '../../../src/model/titles';
import type { Fields } from '../../contracts';
import { awayFrom, outOfReach } from '../../attendance';
import {
  bagOf,
  containerActionIn,
  insideOf,
  isContainer,
  moveItem,
  Refusal,
  roomOf,
  settle,
} from '../../wealth';
import { defineFunction } from '../registry';
import { bagIn, thingIn } from './things/bag';
import { mayMakeKey } from './things/keys';

// Without a quantity a single piece goes. A masterpiece is refused before the container is even
// looked up.
defineFunction(
  'storeItem',
  async ({ item, room, container, quantity = 1, request }, { signedIn, platform }) => {
    const { uid } = signedIn();
    const refused = await awayFrom(platform, uid, room);
    return settle(platform.documents, { by: uid, reason: 'store', request, refused }, async (deal) => {
      const bag = bagOf(uid);
      if ((await thingIn(deal, bag, item)).masterpiece) throw new Refusal('unique');
      return moveItem(deal, bag, await insideOf(deal, room, container), item, quantity);
    });
  },
);

defineFunction(
  'takeStoredItem',
  async ({ item, room, container, quantity = 1, request }, { signedIn, platform }) => {
    const { uid } = signedIn();
    const refused = await awayFrom(platform, uid, room);
    return settle(platform.documents, { by: uid, reason: 'collect', request, refused }, async (deal) => {
      const inside = await insideOf(deal, room, container);
      const { room: home } = await thingIn(deal, inside, item);
      // A thing may name a room of its own, and then it comes out only there: one that names room
      // a is refused when its container stands in room b. One that names none passes.
      if (home && home !== room) throw new Refusal('notYours');
      return moveItem(deal, inside, await bagIn(deal, uid), item, quantity);
    });
  },
);

defineFunction('packItem', async ({ room, item, container, request }, { signedIn, platform }) => {
  const { uid } = signedIn();
  const refused = await outOfReach(platform, uid, room, item);
  return settle(platform.documents, { by: uid, reason: 'store', request, refused }, async (deal) => {
    const floor = roomOf(room);
    const thing = await thingIn(deal, floor, item);
    // A container can't be packed into itself, so its own id is refused along with fixed things
    // and characters.
    if (thing.static || thing.kind === 'npc' || item === container) throw new Refusal('unique');
    // The key is judged for the thing's owner, not for whoever packs it; the caller stands in only
    // where no owner is written.
    if (!(await mayMakeKey(deal, thing.owner || uid, thing))) throw new Refusal('notYours');
    return moveItem(deal, floor, await insideOf(deal, room, container), item, 'all');
  });
});

/**
 * Pages write these lists, so they only tell what is meant: each thing also has a record of its own in the room, out of
 * sight, and that record is what moves.
 */
defineFunction('openContainer', async ({ room, container }, { signedIn, platform }) => {
  const { uid } = signedIn();
  const refused = await awayFrom(platform, uid, room);
  await settle(platform.documents, { by: uid, reason: 'store', refused }, async (deal) => {
    const floor = roomOf(room);
    const chest = await thingIn(deal, floor, container);
    const action = containerActionIn(chest);
    const itens: unknown = action?.param?.itens;
    // Without a list there is nothing to sort, and the chest's record stays untouched.
    if (!Array.isArray(itens)) return;
    const inside = await insideOf(deal, room, container);
    const moved = new Set<string>();
    for (const id of namesIn(itens)) {
      const thing = (await deal.get(`${floor.path}/${id}`)) as ItemDocument | undefined;
      // A chest that named itself would stand here and lie in itself.
      const stays = id === container || !thing || thing.static || isContainer(thing) || isTitle(thing);
      // What stays is skipped, not refused: one fixed thing on the list must not keep the others
      // from moving. An id whose record no longer lies on the floor is skipped too, so asking
      // again does no harm.
      if (stays || !(await mayMakeKey(deal, thing.owner || uid, thing))) continue;
      await moveItem(deal, floor, inside, id, 'all');
      moved.add(id);
    }
    if (!moved.size) return;
    // The list may stand in the action's param, in the chest's own, or in both. Both are shortened
    // in place, and this has to happen before the chest is written as a whole.
    for (const param of [action!.param, chest.param]) leaveRest(param, moved);
    deal.set(documents.roomItems(room).at(container).path, chest as Fields);
  });
});

/**
 * The cut comes before empty and doubled entries are dropped, so these use up places too. Of 600
 * different things the first 500 are looked at, and the other 100 stay listed for a later call.
 */
const MOST = 500;

/**
 * These ids become part of a document path, so each has to pass isId first. The Set keeps a thing
 * that is listed twice from being moved twice.
 */
const namesIn = (itens: readonly (ItemDocument | null)[]): string[] => [
  ...new Set(
    itens.slice(0, MOST).flatMap((one) => (isId(String(one?.objectId ?? '')) ? String(one!.objectId) : [])),
  ),
];

/** What can't be moved stays on the list. */
function leaveRest(param: ActionParam | undefined, moved: ReadonlySet<string>): void {
  if (!Array.isArray(param?.itens)) return;
  const rest = (param.itens as (ItemDocument | null)[]).filter((one) => !moved.has(String(one?.objectId)));
  // From a list of a, b and c of which a and c moved, b remains. An emptied list is deleted, and
  // the next call then ends at its first look at itens.
  if (rest.length) param.itens = rest;
  else delete param.itens;
}
