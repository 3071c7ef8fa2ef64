/*
 * Shows the shop's shelf for the room, user and kind named in the page's query parameters. Each
 * change of the parameters puts a new read function into the shop signal, which makes the shelf
 * load again. read lets the visitor arrive first, then loads the room and puts it into the shared
 * state, and only then asks for products; an unknown room or another kind gives an empty list.
 */
import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, type Params } from '@angular/router';
import { Page } from '../services/page';
import { SiteLanguage } from '../services/site-language';
import { TranslateModule } from '../texts/translate.module';
import './npc.texts';
import { userOf } from './page-user';
import { type Product, productsOf } from './products';
import { ShelfComponent } from './shelf.component';

/** The collection that the online shop shows first. */
const WINDOW = '1';

/** Other pages hold this one: what the online shop sells. */
@Component({
  selector: 'shop-page',
  imports: [ShelfComponent, TranslateModule],
  template: `
    <h1>{{ 'SHOP_PAGE' | translate }}</h1>
    @if (shop(); as read) {
      <shop-shelf [read]="read" />
    }
  `,
  styles: `
    :host {
      display: grid;
      align-content: start;
      gap: var(--gap-5);
      width: min(78rem, 100% - 2 * var(--gap-4));
      min-height: 60dvh;
      margin: 0 auto;
      padding: var(--gap-6) 0 var(--gap-7);
    }

    shop-shelf {
      --shelf-width: 100%;
      --thing-width: 10rem;
    }
  `,
})
export class ShopPageComponent {
  protected readonly shop = signal<(() => Promise<Product[]>) | undefined>(undefined);
  private readonly page = inject(Page);

  constructor() {
    inject(SiteLanguage).speak();
    // Has to run in the constructor, because takeUntilDestroyed without an argument needs the
    // injection context.
    inject(ActivatedRoute)
      .queryParams.pipe(takeUntilDestroyed())
      .subscribe((address) => this.shop.set(() => this.read(address)));
  }

  private async read({ uid, kind, room }: Params): Promise<Product[]> {
    const { accounts, backend, state } = this.page;
    // Nobody needs an account to look into a shop.
    await accounts.arrive();
    const place = await backend.rooms.load(String(room));
    if (!place) return [];
    state.room = place;
    // Not awaited, so products need not wait for the user, and a failed lookup leaves the state as
    // it was. A missing uid becomes '', which userOf answers with undefined.
    const user = userOf(String(uid ?? ''), backend).catch(() => undefined);
    void user.then((found) => found && (state.instagramUser = found));
    return kind === 'shopify' ? productsOf(WINDOW) : [];
  }
}
