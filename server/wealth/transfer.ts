/*
 * Moves a quantity of a token between two accounts by the first way that fits. A unique thing is
 * handed over whole; stacks go from store to store; a world makes what it has a recipe for; what
 * remains is paid as money. All steps work on the caller's deal, and the order matters, since
 * payment is the fallback for whatever the earlier ways didn't recognise.
 */
import { documents } from '../../src/catalogue';
import type { ItemDocument } from '../../src/model/item';
import { DEFAULT_WORLD } from '../../src/model/platform';
import { recipeOf, type RecipeBean, type RecipeDocument } from '../../src/model/recipe';
import { piecesOf } from './amounts';
import type { Deal } from './deal';
import { pay, type Account } from './money';
import { handOver, uniqueAt, type Unique } from './nfts';
import { bagOf, companyStockOf, type Place } from './places';
import { Refusal } from './refusal';
import { makeItem, moveItem } from './things';

/** Where an account keeps its things. */
export function storeOf({ kind, id }: Account, event?: string): Place | undefined {
  if (kind === 'user') return bagOf(id, event);
  return kind === 'company' ? companyStockOf(id) : undefined;
}

/** The recipe of the things that a token stands for. */
export async function recipeBehind(
  deal: Deal,
  event: string,
  token: string,
): Promise<RecipeBean | undefined> {
  // The event's own recipe wins over the default world's. The set spares a second search when both
  // are the same world.
  for (const world of new Set([event, DEFAULT_WORLD])) {
    const [found] = (await deal.find(documents.recipes(world).path, 'tokenId', token)).values();
    if (found) return recipeOf(found as RecipeDocument);
  }
  return undefined;
}

/** Moves so much of a token from one account to another: the one there is, things from store to store, or money. */
export async function transfer(
  deal: Deal,
  from: Account,
  to: Account,
  token: string,
  quantity: number,
): Promise<void> {
  const unique = (await deal.get(uniqueAt(token))) as unknown as Unique | undefined;
  // A plot's deed goes with its plot: its buyer would own nothing.
  if (unique?.attributes?.some(({ trait_type }) => trait_type === 'room')) throw new Refusal('unique');
  if (unique) return handOver(deal, token, from, to);
  const [source, target] = [storeOf(from), storeOf(to)];
  if (source && target) {
    const stacks = [...(await deal.find(source.path, 'tokenId', token))] as [string, ItemDocument][];
    // Finding no stacks is no refusal yet: the token may still be held as money.
    if (stacks.length) return moveStacks(deal, source, target, stacks, quantity);
  }
  if (from.kind === 'event' && target) {
    const recipe = await recipeBehind(deal, from.id, token);
    // Coins have recipes too, but are paid below and not made as things.
    if (recipe && recipe.kind !== 'coin')
      return void (await makeItem(deal, from, target, recipe.toItem().storedForm(), quantity));
  }
  await pay(deal, from, to, quantity, token);
}

async function moveStacks(
  deal: Deal,
  from: Place,
  to: Place,
  stacks: [string, ItemDocument][],
  quantity: number,
): Promise<void> {
  let left = piecesOf(quantity);
  for (const [id, { equipped, quantity: there }] of stacks) {
    // What is equipped stays with its owner, and a record without a quantity counts as one piece.
    // With 5 wanted from stacks of 2 and 4, it takes 2 and then 3.
    const taken = equipped ? 0 : Math.min(left, Number(there) || 1);
    if (taken) await moveItem(deal, from, to, id, taken);
    left -= taken;
  }
  // Known only after the moves, so the refusal must leave the deal for them to be undone.
  if (left) throw new Refusal('soldOut');
}
