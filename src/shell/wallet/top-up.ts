import { inject, Injectable } from '@angular/core';
import type { Card } from '../../backend/cards';
import { Dialogs } from '../kit/dialogs/dialogs.service';
import { reasonOf, refusalText } from '../services/refusals.texts';
import { WalletService } from '../services/wallet.service';
import { TranslationService } from '../texts/translation.service';
import './payments.texts';

/** Fills the wallet with a card, and says how it went. */
@Injectable({ providedIn: 'root' })
export class TopUp {
  private readonly wallets = inject(WalletService);
  private readonly dialogs = inject(Dialogs);
  private readonly texts = inject(TranslationService);

  /** True when the money has arrived. */
  async with(card: Card, quantity: number): Promise<boolean> {
    const waiting = this.dialogs.wait(this.texts.instant('CARD_COMPONENT_11'));
    const fault = await this.try(card, quantity);
    waiting.end();
    if (fault) void this.dialogs.fail(fault);
    return !fault;
  }

  private async try(card: Card, quantity: number): Promise<string | undefined> {
    try {
      const payment = await this.wallets.buyZintels(card, quantity);
      try {
        await this.wallets.transactionToZintel(payment);
        await this.wallets.refresh().catch(() => undefined);
        return undefined;
      } catch {
        return this.texts.instant('CARD_COMPONENT_13');
      }
    } catch (error) {
      return reasonOf(error) ? refusalText(error, this.texts) : this.texts.instant('CARD_COMPONENT_14');
    }
  }
}
