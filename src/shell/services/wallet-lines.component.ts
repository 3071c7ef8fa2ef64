import { Component, inject, input, output } from '@angular/core';
import type { WalletTransaction } from '../../catalogue';
import { AmountComponent } from '../kit/lists/amount.component';
import { RowComponent } from '../kit/lists/row.component';
import { EmptyComponent } from '../kit/states/empty.component';
import { TranslateModule } from '../texts/translate.module';
import { TranslationService } from '../texts/translation.service';
import { detailOf, headingOf } from './wallet-line';

/** What went into a wallet and out of it. Paid cards whose money hasn't come yet have a button that fetches it. */
@Component({
  selector: 'wallet-lines',
  imports: [AmountComponent, EmptyComponent, RowComponent, TranslateModule],
  template: `
    @if (lines().length) {
      <ul [attr.aria-label]="'WALLET_HISTORY' | translate">
        @for (line of lines(); track line.id) {
          <li
            kit-row
            [heading]="headingOf(line) | translate"
            [detail]="line.payment?.waits ? ('WALLET_WAITS' | translate) : detail(line)"
            [picture]="line.things[0]?.thumbnail"
            [icon]="line.reason === 'card' ? 'card' : 'coins'"
          >
            @if (line.payment?.waits) {
              @if (mayConvert()) {
                <button
                  type="button"
                  class="button"
                  [attr.aria-busy]="changing() === line.id || null"
                  (click)="convert.emit(line)"
                >
                  {{ 'WALLET_CONVERT' | translate }}
                </button>
              }
            } @else if (line.amount) {
              <kit-amount [class.came]="line.amount > 0" [value]="line.amount" [signed]="true" />
            }
          </li>
        }
      </ul>
    } @else {
      <kit-empty
        icon="coins"
        [heading]="'WALLET_EMPTY' | translate"
        [text]="'WALLET_EMPTY_TEXT' | translate"
      />
    }
  `,
  styles: `
    ul {
      margin: 0;
      padding: 0;
    }

    .came {
      color: var(--good);
    }
  `,
})
export class WalletLinesComponent {
  readonly lines = input.required<readonly WalletTransaction[]>();
  /** The payment that is being turned into money. */
  readonly changing = input('');
  readonly mayConvert = input(true);
  readonly convert = output<WalletTransaction>();
  protected readonly headingOf = headingOf;
  private readonly texts = inject(TranslationService);

  protected detail(line: WalletTransaction): string {
    return detailOf(line, this.texts.inUse);
  }
}
