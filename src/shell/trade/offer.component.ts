/*
 * Shows one trade offer as a list of things and a line for the money, with projected content below
 * for whatever actions the parent supplies. Both derived values follow the offer input, so a new
 * offer object redraws everything. The sign of the price picks the wording, while the amount
 * itself is shown without it.
 */
import { Component, computed, input } from '@angular/core';
import { safeUrl } from '../../model/safe-url';
import type { TradeOffer } from '../../model/trade';
import { AmountComponent } from '../kit/lists/amount.component';
import { TranslateModule } from '../texts/translate.module';
import './trade.texts';

/** One offer between two people; what can be done about it goes inside. */
@Component({
  selector: 'trade-offer',
  imports: [AmountComponent, TranslateModule],
  template: `
    <ul>
      @for (thing of offer().things; track thing.item) {
        <li>
          @if (address(thing.thumbnail); as source) {
            <img [src]="source" alt="" />
          }
          {{ thing.quantity > 1 ? thing.quantity + ' × ' : '' }}{{ thing.name }}
          @if (thing.common) {
            <small>{{ 'TRADE_COMMON' | translate }}</small>
          }
        </li>
      }
    </ul>
    <p>
      @if (price() === 0) {
        {{ 'TRADE_FREE' | translate }}
      } @else {
        @if (offer().things.length) {
          {{ (price() > 0 ? 'TRADE_COSTS' : 'TRADE_BRINGS') | translate }}
        }
        <kit-amount [value]="amount()" />
      }
    </p>
    <div><ng-content /></div>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--gap-2);
      padding: var(--gap-3);
      border-radius: var(--radius);
      background: var(--surface-2);
    }

    ul {
      display: flex;
      flex-wrap: wrap;
      gap: var(--gap-2) var(--gap-4);
      margin: 0;
      padding: 0;
      list-style: none;
    }

    li {
      display: flex;
      align-items: center;
      gap: var(--gap-2);
      font-weight: 600;
    }

    small {
      color: var(--muted);
      font-weight: 400;
    }

    img {
      width: 2.5rem;
      height: 2.5rem;
      object-fit: contain;
    }

    p {
      display: flex;
      gap: var(--gap-2);
    }

    div {
      display: flex;
      flex-wrap: wrap;
      gap: var(--gap-2);
    }
  `,
})
export class OfferComponent {
  readonly offer = input.required<TradeOffer>();
  protected readonly address = safeUrl;
  /**
   * Seen from the side that made the offer: above zero the receiver pays, below zero the maker
   * adds money, and exactly zero is a gift. A price of -5 beside a thing reads "together with" 5;
   * without things the connecting word is dropped and just the amount stands.
   */
  protected readonly price = computed(() => this.offer().price);
  protected readonly amount = computed(() => Math.abs(this.price()));
}
