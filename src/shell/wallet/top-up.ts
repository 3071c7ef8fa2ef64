import { inject, Injectable } from '@angular/core';
import type { Card } from '../../backend/cards';
import type { WalletTransaction } from '../../catalogue';
import { newId } from '../../model/ids';
import { Dialogs } from '../kit/dialogs/dialogs.service';
import type { Filling } from '../services/filling';
import { reasonOf, refusalText } from '../services/refusals.texts';
import { WalletService } from '../services/wallet.service';
import { TranslationService } from '../texts/translation.service';
import './payments.texts';

/** What became of a payment: the money is there, or is still to come for a card that was charged, or nothing was charged. */
export type Outcome = 'arrived' | 'waits' | 'failed';

/** Fills the wallet with a card, and says how it went. */
@Injectable({ providedIn: 'root' })
export class TopUp {
  private readonly wallets = inject(WalletService);
  private readonly dialogs = inject(Dialogs);
  private readonly texts = inject(TranslationService);
  /** A payment keeps its id until it is settled: however often one presses, the card is charged once. */
  private request = newId();
  private charged: WalletTransaction | undefined;

  async with(card: Card, quantity: number, filling?: Filling): Promise<Outcome> {
    const waiting = this.dialogs.wait(this.texts.instant('CARD_COMPONENT_11'));
    const fault = await this.try(card, quantity, filling);
    waiting.end();
    if (!fault) return 'arrived';
    void this.dialogs.fail(fault);
    return this.charged ? 'waits' : 'failed';
  }

  private async try(card: Card, quantity: number, filling?: Filling): Promise<string | undefined> {
    const { kind = 'user', id } = filling?.wallet ?? {};
    try {
      this.charged ??= id
        ? await this.wallets.buyZintelsSpec(card, quantity, id, kind, this.request)
        : await this.wallets.buyZintels(card, quantity, this.request);
    } catch (error) {
      if (!reasonOf(error)) return this.texts.instant('CARD_COMPONENT_14');
      // Refused for good: the next try is another payment.
      this.request = newId();
      return refusalText(error, this.texts);
    }
    try {
      await this.wallets.transactionToZintel(this.charged, kind);
    } catch {
      return this.texts.instant('CARD_COMPONENT_13');
    } finally {
      filling?.charged();
    }
    this.charged = undefined;
    this.request = newId();
    await this.wallets.refresh().catch(() => undefined);
    return undefined;
  }
}
