import { inject, Injectable } from '@angular/core';
import type { Card } from '../../backend/cards';
import { makeWish } from '../../backend/wishes';
import type { WalletTransaction } from '../../catalogue';
import type { Filling } from '../services/filling';
import { Page } from '../services/page';
import { reasonOf, refusalText } from '../services/refusals.texts';
import { WalletService } from '../services/wallet.service';
import './payments.texts';

/** What became of a payment: the money is there, or is still to come for a card that was charged, or nothing was charged. */
export type Outcome = 'arrived' | 'waits' | 'failed';

/** Fills the wallet with a card, and says how it went. */
@Injectable({ providedIn: 'root' })
export class TopUp {
  private readonly wallets = inject(WalletService);
  private readonly page = inject(Page);

  async with(card: Card, quantity: number, filling?: Filling): Promise<Outcome> {
    const waiting = this.page.dialogs.wait(this.page.text('CARD_COMPONENT_11'));
    const { outcome, fault } = await this.try(card, quantity, filling);
    waiting.end();
    if (fault) void this.page.dialogs.fail(fault);
    return outcome;
  }

  private async try(
    card: Card,
    quantity: number,
    filling?: Filling,
  ): Promise<{ outcome: Outcome; fault?: string }> {
    let charged: WalletTransaction;
    try {
      charged = await this.charge(card, quantity, filling?.wallet);
    } catch (error) {
      const fault = reasonOf(error) ? refusalText(error, this.page) : this.page.text('CARD_COMPONENT_14');
      return { outcome: 'failed', fault };
    }
    try {
      await this.wallets.transactionToZintel(charged, filling?.wallet.kind);
    } catch {
      // It waits in the history, where its money is fetched. The next purchase is another one.
      return { outcome: 'waits', fault: this.page.text('CARD_COMPONENT_13') };
    } finally {
      filling?.charged();
    }
    await this.wallets.refresh().catch(() => undefined);
    return { outcome: 'arrived' };
  }

  private async charge(card: Card, quantity: number, wallet?: Filling['wallet']): Promise<WalletTransaction> {
    // However often one presses, the card is charged once.
    const { request, end } = makeWish(['card', wallet?.kind, wallet?.id, quantity].join());
    try {
      const charged = wallet
        ? await this.wallets.buyZintelsSpec(card, quantity, wallet.id, wallet.kind, request)
        : await this.wallets.buyZintels(card, quantity, request);
      end('done');
      // The answer was lost, and the money has been fetched from the history since: this is a new purchase.
      return charged.payment?.waits === false ? await this.charge(card, quantity, wallet) : charged;
    } catch (error) {
      // Refused for good: the next try is another payment.
      end(reasonOf(error) && 'refused');
      throw error;
    }
  }
}
