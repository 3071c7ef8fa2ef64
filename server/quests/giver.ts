import { documents, isId } from '../../src/catalogue';
import { idText } from '../../src/model/ids';
import type { ItemDocument } from '../../src/model/item';
import { DEFAULT_WORLD } from '../../src/model/platform';
import type { Happening } from '../../src/model/quests/news';
import type { QuestReward } from '../../src/model/quests/records';
import { recipeOf, type RecipeDocument } from '../../src/model/recipe';
import { worldOf } from '../../src/model/rights';
import {
  balanceOf,
  bagOf,
  companyStockOf,
  makeItem,
  moveItem,
  pay,
  world,
  type Account,
  type Deal,
} from '../wealth';

/**
 * Who stands behind a quest or a character. Those of the platform's own world bring new things and money into it;
 * every other company gives out of its own stock and wallet.
 */
export class Giver {
  private constructor(
    private readonly deal: Deal,
    /** Undefined for the world itself. */
    private readonly company: string | undefined,
    private readonly event: string,
  ) {}

  static async of(
    deal: Deal,
    { company, event }: { company?: string | undefined; event?: string | undefined },
  ): Promise<Giver> {
    const [place, named] = [worldOf({ event }), idText(company)];
    const home = idText((await deal.get(documents.events().at(place).path))?.company);
    const isOurs = place === DEFAULT_WORLD && (!named || named === home);
    return new Giver(deal, isOurs ? undefined : named, place);
  }

  get isWorld(): boolean {
    return this.company === undefined;
  }

  async recipe(id: string): Promise<RecipeDocument | undefined> {
    if (!isId(id)) return undefined;
    return (await this.deal.get(documents.recipes(this.event).at(id).path)) as RecipeDocument | undefined;
  }

  /** All that was promised, or undefined while the company hasn't got it. */
  async reward(uid: string, { coins = 0, items = [] }: QuestReward): Promise<Happening[] | undefined> {
    const news: Happening[] = [];
    if (!(await this.has(coins)) || !(await this.stocks(items))) return undefined;
    if (coins > 0) news.push(await this.coins(uid, coins));
    for (const { recipe, quantity } of items) news.push(await this.made(uid, recipe, quantity));
    return news;
  }

  async coins(uid: string, amount: number, token?: string): Promise<Happening> {
    if (!(await this.has(amount, token))) return { what: 'empty' };
    await pay(this.deal, this.purse, { kind: 'user', id: uid }, amount, token);
    return { what: 'coins', amount };
  }

  private async has(amount: number, token?: string): Promise<boolean> {
    return this.isWorld || (await balanceOf(this.deal, this.purse, token)) >= amount;
  }

  private get purse(): Account {
    return this.company === undefined ? world(this.event) : { kind: 'company', id: this.company };
  }

  /** Something from one of the world's recipes. */
  async made(uid: string, recipe: string, quantity = 1): Promise<Happening> {
    const known = await this.recipe(recipe);
    return known ? this.thing(uid, recipeOf(known).toItem().storedForm(), quantity) : { what: 'missing' };
  }

  async thing(uid: string, item: ItemDocument, quantity = 1): Promise<Happening> {
    const bag = bagOf(uid, this.event);
    if (this.company === undefined) await makeItem(this.deal, world(this.event), bag, item, quantity);
    // A world that no company runs has no stock.
    else if (!this.company) return { what: 'missing' };
    else {
      if (!item.recipeId) return { what: 'missing' };
      const piles = await this.pilesOf(item.recipeId, quantity);
      if (!piles) return { what: 'empty' };
      const stock = companyStockOf(this.company);
      for (const [objectId, pieces] of piles) await moveItem(this.deal, stock, bag, objectId, pieces);
    }
    const { name = '', thumbnail = '', wording } = item;
    return { what: 'items', items: [{ name, thumbnail, quantity, ...(wording && { wording }) }] };
  }

  /** Whether all of it is there at once. Nobody waits for what the world has no recipe for any more. */
  private async stocks(items: NonNullable<QuestReward['items']>): Promise<boolean> {
    const wanted = new Map<string, number>();
    if (this.company)
      for (const { recipe, quantity = 1 } of items) wanted.set(recipe, (wanted.get(recipe) ?? 0) + quantity);
    for (const [recipe, pieces] of wanted)
      if ((await this.recipe(recipe)) && !(await this.pilesOf(recipe, pieces))) return false;
    return true;
  }

  /** From where in the company's stock so many pieces come. Undefined while there are fewer. */
  private async pilesOf(
    recipe: string,
    quantity: number,
  ): Promise<[id: string, pieces: number][] | undefined> {
    const piles: [string, number][] = [];
    let left = quantity;
    for (const [id, pile] of await this.deal.find(companyStockOf(this.company!).path, 'recipeId', recipe)) {
      const pieces = Math.min(left, Number(pile['quantity']) || 1);
      if (pieces > 0) piles.push([id, pieces]);
      left -= pieces;
    }
    return piles.length && left <= 0 ? piles : undefined;
  }
}
