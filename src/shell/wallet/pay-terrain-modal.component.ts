/*
 * Sells one plot to the user, topping up the wallet by card first where the balance is too small.
 * The opener `payTerrainModalClick` sets the plot, and `missing` follows from its price and the
 * wallet's balance. `makePurchase` keeps a strict order: charge the card if needed, read the
 * wallet again, then ask the server for the plot. The dialog closes once the plot is bought or
 * taken, or when a charged card's money is still on its way.
 */
import { computed, Component, inject, type OnDestroy, signal, viewChild } from '@angular/core';
import { call, CallRefused } from '../../backend/call';
import type { MapPoint } from '../../model/map-point';
import { SMALLEST_PURCHASE } from '../../model/money';
import { safeUrl } from '../../model/safe-url';
import { AmountComponent } from '../kit/lists/amount.component';
import { ModalComponent } from '../kit/modal/modal.component';
import { roomAddress } from '../services/address';
import { Page } from '../services/page';
import { reasonOf, refusalText } from '../services/refusals.texts';
import { WalletService } from '../services/wallet.service';
import { TranslateModule } from '../texts/translate.module';
import { CardFormComponent } from './card-form.component';
import { TopUp } from './top-up';
import './payments.texts';
import '../services/wallet-line.texts';
import './wallet.texts';

/** Buys a plot on the world map, out of the wallet. What is missing there can be paid by card on the way. */
@Component({
  selector: 'payterrain-modal',
  imports: [AmountComponent, CardFormComponent, ModalComponent, TranslateModule],
  templateUrl: './pay-terrain-modal.component.html',
  styleUrl: './pay-terrain-modal.component.css',
})
export class PayTerrainModalComponent implements OnDestroy {
  protected readonly wallets = inject(WalletService);
  protected readonly terrain = signal<MapPoint | undefined>(undefined);
  protected readonly quantity = signal(SMALLEST_PURCHASE);
  /**
   * A price of 50 against a balance of 30 gives 20; against 80 it gives 0, not -30. Without a plot
   * the price counts as 0.
   */
  protected readonly missing = computed(() =>
    Math.max(0, (this.terrain()?.price ?? 0) - this.wallets.balance()),
  );
  protected readonly address = safeUrl;
  protected processing = false;
  /**
   * Not `required`, unlike in the card dialog: without a form in the view, `makePurchase` reads
   * undefined.
   */
  private readonly form = viewChild(CardFormComponent);
  private readonly topUp = inject(TopUp);
  private readonly page = inject(Page);
  private readonly unregister = this.page.open.register('payTerrainModalClick', ({ param }) =>
    this.reloadData(param?.terrain),
  );

  ngOnDestroy(): void {
    this.unregister();
  }

  protected reloadData(terrain?: MapPoint): void {
    if (!terrain) return;
    this.terrain.set(terrain);
    void this.count();
  }

  protected async makePurchase(): Promise<void> {
    const terrain = this.terrain();
    const card = this.missing() ? this.form()?.read() : undefined;
    // With something missing, a card is a condition for going on; with enough in the wallet the
    // form isn't read at all.
    if (!terrain || this.processing || (this.missing() && !card)) return;
    this.processing = true;
    // Prepared before the first `await`, and called later from here or from `buy`.
    const close = this.page.open.closeLater('payTerrainModal');
    try {
      if (card) {
        const outcome = await this.topUp.with(card, this.quantity());
        // The card was charged: its money is fetched from the wallet first, and not paid here a second time.
        if (outcome === 'waits') close();
        // After `failed` the dialog stays open for another try. In neither case is the plot bought
        // with money that hasn't arrived.
        if (outcome !== 'arrived') return;
      }
      await this.count();
      await this.buy(terrain, close);
    } finally {
      this.processing = false;
    }
  }

  private async buy({ id: plot, price }: MapPoint, close: () => void): Promise<void> {
    const { dialogs, state, text } = this.page;
    const event = String(state.event?.id);
    try {
      // The price sent is that of the plot as it was handed to this dialog, not one read anew.
      const { room } = await call('buyPlot', { event, plot, price });
      close();
      await dialogs.ask({
        title: text('SUCCESS'),
        text: text('PURCHASE_TERRAIN_MODAL_09'),
        confirm: text('PLOT_ENTER'),
      });
      // Reached once the dialog above has been answered; the browser then leaves for the room's
      // address.
      location.assign(roomAddress(event, room));
    } catch (error) {
      const reason = reasonOf(error);
      // Somebody was quicker: there is nothing left to pay for.
      if (reason === 'taken') close();
      // Without an answer nobody knows whether it is still for sale.
      const isRefused = error instanceof CallRefused;
      await dialogs.fail(refusalText(error, { text }, isRefused ? 'PURCHASE_TERRAIN_MODAL_10' : undefined));
    }
  }

  private async count(): Promise<void> {
    // A failed refresh is swallowed, and the count goes on with the balance the service holds.
    await this.wallets.refresh().catch(() => 0);
    // 20.4 missing becomes 21, and anything below the smallest purchase is raised to it, also when
    // nothing is missing.
    this.quantity.set(Math.max(SMALLEST_PURCHASE, Math.ceil(this.missing())));
  }
}
