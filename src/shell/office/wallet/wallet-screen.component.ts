/*
 * Shows the company's balance, its shop and its history once the wallet's state is 'open', and
 * until then a loading sign that also offers another try after a failure. The component keeps no
 * data of its own: the template reads the wallet's signals and hands clicks back to its methods,
 * whose results return through the same signals. Those who may not edit see the amounts and the
 * history, but no buttons for buying.
 */
import { Component, inject } from '@angular/core';
import { safeUrl } from '../../../model/safe-url';
import { IconComponent } from '../../kit/icon/icon.component';
import { AmountComponent } from '../../kit/lists/amount.component';
import { LoadingComponent } from '../../kit/states/loading.component';
import '../../services/wallet-line.texts';
import { WalletLinesComponent } from '../../services/wallet-lines.component';
import { TranslateModule } from '../../texts/translate.module';
import { Office } from '../office';
import { CompanyWallet } from './company-wallet';

/** What the company has, what it can buy for its people, and how its money came and went. */
@Component({
  selector: 'wallet-screen',
  imports: [AmountComponent, IconComponent, LoadingComponent, TranslateModule, WalletLinesComponent],
  template: `
    <h2>{{ 'OFFICE_WALLET' | translate }}</h2>
    @if (wallet.state() === 'open') {
      <section class="purse">
        <span>
          <small>{{ 'SHOP_HAS' | translate }}</small>
          <kit-amount [value]="wallet.zintels()" />
        </span>
        @if (office.canEdit) {
          <button type="button" class="button main" (click)="wallet.makePurchase()">
            <kit-icon name="card" />{{ 'WALLET_BUY' | translate }}
          </button>
        }
      </section>
      <section class="part">
        <h3>{{ 'SHOP' | translate }}</h3>
        <p class="lead">{{ 'SHOP_TEXT' | translate }}</p>
        <div class="goods">
          @for (entry of wallet.forSale(); track entry.id) {
            <article>
              <img [src]="address(entry.thumbnail)" alt="" />
              <span>
                <b>{{ entry.name | translate }}</b>
                <small>{{ entry.quantity.toLocaleString(office.language) }}</small>
              </span>
              @if (office.canEdit) {
                <button
                  type="button"
                  class="button"
                  [attr.aria-label]="('SHOP_BUY' | translate) + ' ' + (entry.name | translate)"
                  (click)="wallet.buyItem(entry)"
                >
                  {{ 'SHOP_BUY' | translate }}
                </button>
              }
            </article>
          }
        </div>
      </section>
      <section class="part">
        <h3>{{ 'WALLET_HISTORY' | translate }}</h3>
        <wallet-lines
          [of]="{ id: office.dbId, kind: 'company' }"
          [lines]="wallet.transactions() ?? []"
          [changing]="wallet.changing()"
          [mayConvert]="office.canEdit"
          (convert)="wallet.tradeForZintels($event)"
        />
      </section>
    } @else {
      <kit-loading [fault]="wallet.state() === 'failed'" (retry)="wallet.open()" />
    }
  `,
  styleUrls: ['../screen.css', './wallet-screen.component.css'],
})
export class WalletScreenComponent {
  /**
   * Decides through canEdit which buttons appear, and gives the language in which quantities are
   * written.
   */
  protected readonly office = inject(Office);
  /**
   * The class has no providedIn, so an injector above this component, or the component itself, has
   * to provide it.
   */
  protected readonly wallet = inject(CompanyWallet);
  /**
   * A template reaches only members of its class, so the imported function needs a field here.
   */
  protected readonly address = safeUrl;

  constructor() {
    // Nobody waits for this. open() catches failed requests itself and reports them through state,
    // which the template turns into the loading sign's fault.
    void this.wallet.open();
  }
}
