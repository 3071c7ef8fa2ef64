import { computed, inject, Injectable, signal } from '@angular/core';
import type { ItemDocument } from '../../model/item';
import type { RecipeBean } from '../../model/recipe';
import { loadRecipes } from '../host/core/belongings';
import { watchCarried } from '../host/core/carried';
import type { Thing } from '../kit/lists/things.component';
import { AppDataService } from '../services/app-data.service';
import { CompanyService } from '../services/company.service';

/** What the user carries in the present world, kept up to date for as long as somebody looks at it. */
@Injectable({ providedIn: 'root' })
export class BagContents {
  /** The newest last; undefined until they are there. */
  readonly things = signal<readonly ItemDocument[] | undefined>(undefined);
  readonly failed = signal(false);
  readonly worn = computed(() => (this.things() ?? []).filter(({ equipped }) => equipped));
  readonly state = inject(AppDataService);
  readonly backend = inject(CompanyService);

  /** Returns the function that ends it. */
  follow(): () => void {
    const { event } = this.state;
    this.failed.set(false);
    if (!this.state.eventRecipes.length && event) loadRecipes(event, this).catch(() => undefined);
    return watchCarried(
      this,
      (things) => this.show([...things]),
      () => this.failed.set(true),
    );
  }

  recipeOf({ recipeId }: ItemDocument): RecipeBean | undefined {
    return this.state.eventRecipes.find(({ id }) => id === recipeId);
  }

  /** What the server has just answered, before the store tells it. */
  put(changed: ItemDocument): void {
    const { equipped, objectId, where } = changed;
    const others = (this.things() ?? [])
      .filter((thing) => thing.objectId !== objectId)
      .map((thing) =>
        equipped && thing.equipped && thing.where === where ? { ...thing, equipped: false } : thing,
      );
    this.show([...others, changed]);
  }

  private show(here: ItemDocument[]): void {
    this.things.set(here.sort((a, b) => Number(a.objectId) - Number(b.objectId)));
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
