/*
 * Lists a wallet's history from two sources: the newest lines, which the parent hands in, and
 * older ones, which are fetched and kept here. Both meet in one computed list, of which a growing
 * part is shown. A press on the button first widens that part, and asks the server only when
 * nothing is left to widen. Whether older lines remain is guessed from the number of lines handed
 * in and corrected after each fetch. Collecting a payment is left to the parent, which hears of it
 * through an output.
 */
import { Component, computed, inject, input, linkedSignal, output, signal } from '@angular/core';
import type { WalletKind, WalletTransaction } from '../../catalogue';
import { HISTORY_PAGE } from '../../model/ledger';
import { AmountComponent } from '../kit/lists/amount.component';
import { longList } from '../kit/lists/long-list';
import { RowComponent } from '../kit/lists/row.component';
import { EmptyComponent } from '../kit/states/empty.component';
import { LoadingComponent } from '../kit/states/loading.component';
import { TranslateModule } from '../texts/translate.module';
import { TranslationService } from '../texts/translation.service';
import { detailOf, headingOf } from './wallet-line';
import { WalletService } from './wallet.service';

/** What went into a wallet and out of it. Paid cards whose money hasn't come yet have a button that fetches it. */
@Component({
  selector: 'wallet-lines',
  imports: [AmountComponent, EmptyComponent, LoadingComponent, RowComponent, TranslateModule],
  template: `
    @if (lines().length) {
      <ul [attr.aria-label]="'WALLET_HISTORY' | translate">
        @for (line of list.shown(); track line.id) {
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
      @if (failed()) {
        <kit-loading [fault]="true" (retry)="fetch()" />
      } @else if (list.hasMore() || hasOlder()) {
        <button type="button" class="button wide" [attr.aria-busy]="asking() || null" (click)="more()">
          {{ 'KIT_MORE' | translate }}
        </button>
      }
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
      margin: 0 0 var(--gap-2);
      padding: 0;
    }

    .came {
      color: var(--good);
    }
  `,
})
export class WalletLinesComponent {
  /** The newest of them. */
  readonly lines = input.required<readonly WalletTransaction[]>();
  /** Whose they are: the older ones are fetched as one comes to them. */
  readonly of = input.required<{ id: string; kind: WalletKind }>();
  /** The payment that is being turned into money. */
  readonly changing = input('');
  /**
   * When false, a waiting payment keeps its line and the note that it waits, but shows neither
   * button nor amount.
   */
  readonly mayConvert = input(true);
  readonly convert = output<WalletTransaction>();
  protected readonly headingOf = headingOf;
  private readonly texts = inject(TranslationService);
  private readonly wallets = inject(WalletService);
  /**
   * Emptied when the id changes, so one wallet's lines don't show up under another. A new `of`
   * object with the same id keeps them.
   */
  private readonly older = linkedSignal<string, readonly WalletTransaction[]>({
    source: () => this.of().id,
    computation: () => [],
  });
  /**
   * The template tracks lines by id, so none may occur twice. With a, b handed in and b, c
   * fetched, the result is a, b, c, and b is the parent's copy.
   */
  private readonly all = computed(() => {
    const newest = new Set(this.lines().map(({ id }) => id));
    return [...this.lines(), ...this.older().filter(({ id }) => !newest.has(id))];
  });
  protected readonly list = longList(this.all);
  protected readonly hasOlder = linkedSignal(() => this.of() && this.lines().length >= HISTORY_PAGE);
  protected readonly failed = signal(false);
  protected readonly asking = signal(false);

  protected more(): void {
    if (this.list.hasMore()) this.list.twiceAsMany();
    else void this.fetch();
  }

  protected async fetch(): Promise<void> {
    // `aria-busy` doesn't disable the button, so a second press can still get here.
    if (this.asking()) return;
    this.asking.set(true);
    this.failed.set(false);
    const { id, kind } = this.of();
    try {
      // Asks from the moment of the last line back, which relies on the order newest first. There
      // is a last line because the template offers its buttons only when `lines` isn't empty.
      const found = await this.wallets.getTransactions(id, kind, this.all().at(-1)!.at);
      // The wallet was switched during the request, so the answer belongs to another list.
      // `finally` still runs and frees the button.
      if (id !== this.of().id) return;
      const before = this.all().length;
      this.older.update((older) => [
        ...older,
        ...found.filter((one) => !older.some((other) => other.id === one.id)),
      ]);
      this.list.twiceAsMany();
      // Repeated lines don't count: 20 before and 20 after means the end is reached, while 21
      // keeps the button.
      this.hasOlder.set(this.all().length > before);
    } catch (error) {
      console.warn('Older lines of the history did not come.', error);
      this.failed.set(true);
    } finally {
      this.asking.set(false);
    }
  }

  protected detail(line: WalletTransaction): string {
    return detailOf(line, this.texts.inUse);
  }
}
