/*
 * Loads products through the function it is given and shows them as a list, with loading, failed
 * and empty states of their own. The resource runs that function, the template picks the state
 * from its result, and a click comes back as an id, which buy turns into the product's address to
 * open outside.
 */
import { openOutside } from '../../backend/records/outside-links';
import { Component, inject, input, resource } from '@angular/core';
import { ThingsComponent } from '../kit/lists/things.component';
import { EmptyComponent } from '../kit/states/empty.component';
import { LoadingComponent } from '../kit/states/loading.component';
import { Page } from '../services/page';
import { TranslateModule } from '../texts/translate.module';
import './npc.texts';
import type { Product } from './products';

/** Products of the online shop, each of which leads there. */
@Component({
  selector: 'shop-shelf',
  imports: [EmptyComponent, LoadingComponent, ThingsComponent, TranslateModule],
  template: `
    @if (!products.hasValue()) {
      <kit-loading [fault]="products.error() !== undefined" (retry)="products.reload()" />
    } @else if (products.value().length) {
      <ng-content />
      <kit-things [things]="products.value()" (chosen)="buy($event)" />
    } @else {
      <kit-empty icon="shop" [heading]="'NPC_SHOP_EMPTY' | translate" />
    }
  `,
  styles: `
    kit-things {
      width: min(var(--shelf-width, 44rem), 100%);
      margin: 0 auto;
    }
  `,
})
export class ShelfComponent {
  readonly read = input.required<() => Promise<readonly Product[]>>();
  /**
   * The function itself is the parameter, so a parent that passes a new one starts a new load,
   * while the same function again does not.
   */
  protected readonly products = resource({ params: () => this.read(), loader: ({ params: read }) => read() });
  private readonly page = inject(Page);

  protected buy(id: string): void {
    const product = this.products.value()?.find((one) => one.id === id);
    if (product) openOutside(product.url, this.page);
  }
}
