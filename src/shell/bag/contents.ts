import { computed, inject, Injectable, signal } from '@angular/core';
import { isGuest } from '../../model/ids';
import type { ItemDocument } from '../../model/item';
import type { RecipeBean } from '../../model/recipe';
import { knowRecipes } from '../services/recipes';
import { watchCarried } from '../services/carried';
import type { Thing } from '../kit/lists/things.component';
import { Page } from '../services/page';
import { uniqueThings } from './unique';

/** What the user carries in the present world, kept up to date for as long as somebody looks at it. */
@Injectable({ providedIn: 'root' })
export class BagContents {
  /** The newest last; undefined until they are there. */
  readonly things = signal<readonly ItemDocument[] | undefined>(undefined);
  readonly failed = signal(false);
  readonly worn = computed(() => (this.things() ?? []).filter(({ equipped }) => equipped));
  private readonly page = inject(Page);
  readonly state = this.page.state;
  readonly backend = this.page.backend;
  /** Ends when the world's recipes are there, or can't be had. */
  recipesKnown = Promise.resolve();
  /** What the wallet holds beside the bag's own things. */
  private unique: readonly ItemDocument[] = [];
  private carried: readonly ItemDocument[] | undefined;

  /** Returns the function that ends it. */
  follow(): () => void {
    this.failed.set(false);
    this.recipesKnown = knowRecipes(this).catch(() => undefined);
    void this.lookIntoWallet();
    return watchCarried(
      this,
      (things) => this.show(things),
      () => this.failed.set(true),
    );
  }

  recipeOf({ recipeId }: ItemDocument): RecipeBean | undefined {
    return this.state.eventRecipes.find(({ id }) => id === recipeId);
  }

  /** What the server has just answered, before the store tells it. */
  put(changed: ItemDocument): void {
    const { equipped, objectId, where } = changed;
    const others = (this.carried ?? [])
      .filter((thing) => thing.objectId !== objectId)
      .map((thing) =>
        equipped && thing.equipped && thing.where === where ? { ...thing, equipped: false } : thing,
      );
    this.show([...others, changed]);
  }

  private show(carried: readonly ItemDocument[]): void {
    this.carried = carried;
    const things = [...carried].sort((a, b) => Number(a.objectId) - Number(b.objectId));
    this.things.set([...things, ...this.unique]);
  }

  /** The bag is there without it, and stays so when the wallet doesn't answer. */
  private async lookIntoWallet(): Promise<void> {
    const uid = this.state.instagramUser?.uid;
    if (!uid || isGuest(uid)) return;
    this.unique = await uniqueThings(uid).catch(() => this.unique);
    if (this.carried) this.show(this.carried);
  }
}

export const piecesOf = ({ quantity }: Pick<ItemDocument, 'quantity'>): number => Number(quantity) || 1;

/** A thing as the kit's grid shows it. */
export const shown = (thing: ItemDocument, detail = ''): Thing => ({
  id: thing.objectId!,
  name: thing.name,
  picture: thing.thumbnail,
  count: piecesOf(thing),
  detail,
});
