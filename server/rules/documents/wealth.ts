import type { Fields } from '../../contracts';
import { isDeepStrictEqual } from 'node:util';
import { SHARED_FILE_RECIPE } from '../../../src/model/platform';
import { madeFor, roomOfKey } from '../../../src/model/rights';
import { idIn, type Write } from './family';

/**
 * What people own: bags, containers, skills, points, fame, plots. It changes hands through the server's own
 * functions only (`server/functions`), which write past these rules: a function that trades reads and writes both
 * sides in one step, so nothing is made from nothing and nothing is lost. What people may do by themselves is below:
 * never more than use up or put in order what they have.
 */

/** Fields of a user's record that say what the user is worth. */
export const worth = ['vippoints', 'popularity', 'popularityLevel', 'balance'] as const;

/** How a thing in a bag may change without being worth more. */
const order = new Set(['position', 'rotation', 'orientation', 'lastTransaction']);

/** Takes one's own thing away, some of it, or puts it elsewhere in the bag. */
export function usesUp({ before, after, changed }: Write): boolean {
  if (!before) return !after;
  if (!after) return true;
  return changed.every((name) => {
    if (name !== 'quantity') return order.has(name);
    const [had, has] = [Number(before.quantity ?? 1), Number(after.quantity)];
    return has > 0 && has <= had;
  });
}

/** Pages number what they make by themselves; what is worth something has a token of another form. */
const ownNumber = /^\d*$/;

/** Whoever writes a document has one: there is no end of them. */
const free: readonly string[] = ['', SHARED_FILE_RECIPE];

/** Whether a thing can be sold, worked into another or brought for a reward. Others anybody makes, under any name. */
export const hasWorth = (thing: Fields): boolean =>
  !free.includes(idIn(thing, 'recipeId')) || !ownNumber.test(idIn(thing, 'tokenId'));

/**
 * Whether a thing on a floor, which anybody may then collect, would become one that can be sold, worked into
 * another or brought for a reward; or more of one that is; or the key of another door.
 */
export function makesWorth({ before, after }: Write): boolean {
  if (!after) return false;
  const [recipe, token] = [idIn(after, 'recipeId'), idIn(after, 'tokenId')];
  if (!hasWorth(after)) return false;
  // Records of before there were tokens get a number of their own when an editor saves them.
  const had = before && idIn(before, 'tokenId');
  const isSame =
    before && recipe === idIn(before, 'recipeId') && (token === had || (!had && ownNumber.test(token)));
  return (
    !isSame || fitsElsewhere(before, after) || (Number(after.quantity) || 1) > (Number(before.quantity) || 1)
  );
}

function fitsElsewhere(before: Fields, after: Fields): boolean {
  return [madeFor, roomOfKey].some(
    (lockOf) => lockOf(after) !== undefined && lockOf(after) !== lockOf(before),
  );
}

/** Pages complete the record with the skills that a world has added: they begin at nothing. */
export function learnsNothing({ before = {}, after }: Write): boolean {
  if (!after) return false;
  const kept = Object.keys(before).every((id) => isDeepStrictEqual(before[id], after[id]));
  const fresh = Object.keys(after).filter((id) => !(id in before));
  return kept && fresh.every((id) => Number((after[id] as Fields | null)?.value ?? 0) === 0);
}
