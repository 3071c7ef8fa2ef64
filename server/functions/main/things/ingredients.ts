/*
 * Compares what a recipe asks for with what somebody has, and takes it when the work is done.
 * Ingredients.of reads balances and stacks once, `missing` lists the gaps from that reading, and
 * `take` spends from the same stacks. `take` doesn't look for gaps itself, so `missing` has to be
 * empty before it is called, within the same deal.
 */
import type { Crafted } from '../../../../src/catalogue';
import { isMoney } from '../../../../src/model/crafting';
import type { ItemDocument } from '../../../../src/model/item';
import type { RecipeRequisiteBean } from '../../../../src/model/recipe';
import { HttpFault } from '../../../web/http';
import { balanceOf, pay, person, useUp, world, type Deal, type Place } from '../../../wealth';

/** More than any recipe asks for. */
const MOST = 50;

type Missing = NonNullable<Crafted['missing']>;

/** What one has of a recipe's ingredients. */
export class Ingredients {
  private constructor(
    private readonly uid: string,
    private readonly bag: Place,
    private readonly wanted: { requisite: RecipeRequisiteBean; held: number; stacks: Stack[] }[],
  ) {}

  static async of(
    deal: Deal,
    uid: string,
    bag: Place,
    requisites: readonly RecipeRequisiteBean[],
  ): Promise<Ingredients> {
    // Each ingredient costs at least one reading, so the length is checked before the first.
    if (requisites.length > MOST) throw new HttpFault(400, 'Nobody can work from this recipe.');
    const wanted = [];
    for (const requisite of requisites) {
      const stacks = isMoney(requisite) ? [] : await stacksOf(deal, bag, requisite.id);
      // Money counts by its balance, things by the pieces of all their stacks: 2 and 3 make 5.
      const held = isMoney(requisite)
        ? await balanceOf(deal, person(uid), requisite.tokenId)
        : stacks.reduce((sum, { pieces }) => sum + pieces, 0);
      wanted.push({ requisite, held, stacks });
    }
    return new Ingredients(uid, bag, wanted);
  }

  get missing(): Missing {
    return this.wanted
      .filter(({ requisite, held }) => held < requisite.quantity)
      .map(({ requisite: { name, thumbnail, quantity }, held }) => ({ name, thumbnail, quantity, held }));
  }

  /** Takes what is used up. Tools stay where they are. */
  async take(deal: Deal, event: string): Promise<void> {
    for (const { requisite, stacks } of this.wanted) {
      let left = requisite.quantity;
      // Money is paid to the world whether or not `use` is set. Things without `use` are the
      // tools.
      if (isMoney(requisite) && left > 0)
        await pay(deal, person(this.uid), world(event), left, requisite.tokenId);
      else if (requisite.use) {
        // Goes through the stacks until enough is taken. Of 4 wanted from stacks of 3 and 2, the
        // first gives 3 and the second 1; further stacks then give 0 and are left alone.
        for (const { id, pieces } of stacks) {
          const taken = Math.min(left, pieces);
          if (taken > 0) await useUp(deal, this.bag, id, taken);
          left -= taken;
        }
      }
    }
  }
}

interface Stack {
  id: string;
  pieces: number;
}

/**
 * What is worn doesn't count, so nobody crafts away the clothes they have on. A stack without a
 * quantity is one piece.
 */
async function stacksOf(deal: Deal, { path }: Place, recipe: string): Promise<Stack[]> {
  const found = [...(await deal.find(path, 'recipeId', recipe))] as [string, ItemDocument][];
  return found
    .filter(([, { equipped }]) => !equipped)
    .map(([id, { quantity }]) => ({ id, pieces: Number(quantity) || 1 }));
}
