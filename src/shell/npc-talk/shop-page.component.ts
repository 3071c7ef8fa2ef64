import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, type Params } from '@angular/router';
import { ThingsComponent } from '../kit/lists/things.component';
import { EmptyComponent } from '../kit/states/empty.component';
import { LoadingComponent } from '../kit/states/loading.component';
import { Page } from '../services/page';
import { SiteLanguage } from '../services/site-language';
import { TranslateModule } from '../texts/translate.module';
import './npc.texts';
import { userOf } from './page-user';
import { type Product, productsOf } from './products';

/** The collection that the online shop shows first. */
const WINDOW = '1';

/** Other pages hold this one: what the online shop sells. */
@Component({
  selector: 'shop-page',
  imports: [EmptyComponent, LoadingComponent, ThingsComponent, TranslateModule],
  template: `
    @if (itens(); as products) {
      @if (products.length) {
        <kit-things [things]="products" (chosen)="buy($event)" />
      } @else {
        <kit-empty icon="shop" [heading]="'NPC_SHOP_EMPTY' | translate" />
      }
    } @else {
      <kit-loading />
    }
  `,
  styleUrl: './embedded-page.css',
})
export class ShopPageComponent {
  protected readonly itens = signal<readonly Product[] | undefined>(undefined);
  private readonly page = inject(Page);
  private asked?: Params;

  constructor() {
    inject(SiteLanguage).speak();
    inject(ActivatedRoute)
      .queryParams.pipe(takeUntilDestroyed())
      .subscribe((address) => void this.load(address));
  }

  protected buy(id: string): void {
    const product = this.itens()?.find((one) => one.id === id);
    if (product) this.page.backend.openExternalLink(product.url);
  }

  private async load(address: Params): Promise<void> {
    this.asked = address;
    this.itens.set(undefined);
    const found = await this.read(address).catch((error: unknown) => {
      console.warn('The shop could not be read.', error);
      return [];
    });
    if (address === this.asked) this.itens.set(found);
  }

  private async read({ uid, kind, room }: Params): Promise<Product[]> {
    const { accounts, backend, state } = this.page;
    const auth = backend.getAuth();
    await auth.authStateReady();
    // Nobody needs an account to look into a shop.
    if (!auth.currentUser) await accounts.guest();
    const place = await backend.rooms.load(String(room));
    if (!place) return [];
    state.room = place;
    const user = userOf(String(uid ?? ''), backend).catch(() => undefined);
    void user.then((found) => found && (state.instagramUser = found));
    return kind === 'shopify' ? productsOf(WINDOW) : [];
  }
}
