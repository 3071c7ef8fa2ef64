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

  /** All that was promised, or undefined while the company can't pay for it. */
  async reward(uid: string, { coins = 0, items = [] }: QuestReward): Promise<Happening[] | undefined> {
    const news: Happening[] = [];
    if (!(await this.has(coins))) return undefined;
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
      const stock = companyStockOf(this.company);
      const like = await this.deal.find(stock.path, 'recipeId', item.recipeId ?? '');
      const [objectId] = [...like.keys()];
      if (!objectId || !item.recipeId) return { what: 'missing' };
      await moveItem(this.deal, stock, bag, objectId, quantity);
    }
    const { name = '', thumbnail = '', wording } = item;
    return { what: 'items', items: [{ name, thumbnail, quantity, ...(wording && { wording }) }] };
  }
}
