import { Component, inject, signal } from '@angular/core';
import type { WalletTransaction } from '../../catalogue';
import { isGuest } from '../../model/ids';
import { LogInButtonComponent } from '../services/log-in-button.component';
import { Dialogs } from '../kit/dialogs/dialogs.service';
import { AmountComponent } from '../kit/lists/amount.component';
import { ModalComponent } from '../kit/modal/modal.component';
import { Openers } from '../kit/openers/openers.service';
import { EmptyComponent } from '../kit/states/empty.component';
import { LoadingComponent } from '../kit/states/loading.component';
import { AppDataService } from '../services/app-data.service';
import { refusalText } from '../services/refusals.texts';
import { WalletService } from '../services/wallet.service';
import { TranslateModule } from '../texts/translate.module';
import { TranslationService } from '../texts/translation.service';
import { WalletLinesComponent } from '../services/wallet-lines.component';
import { PlotsForSaleComponent } from './plots-for-sale.component';
import './wallet.texts';

/** The wallet: what is in it, and how it came and went. */
@Component({
  selector: 'transaction-history-modal',
  imports: [
    AmountComponent,
    EmptyComponent,
    LoadingComponent,
    LogInButtonComponent,
    ModalComponent,
    PlotsForSaleComponent,
    TranslateModule,
    WalletLinesComponent,
  ],
  templateUrl: './transaction-history-modal.component.html',
  styleUrl: './transaction-history-modal.component.css',
})
export class TransactionHistoryModalComponent {
  private readonly state = inject(AppDataService);
  protected readonly transactions = signal<readonly WalletTransaction[] | undefined>(undefined);
  protected readonly failed = signal(false);
  /** The payment that is being turned into money. */
  protected readonly changing = signal('');
  private readonly texts = inject(TranslationService);
  protected readonly wallets = inject(WalletService);
  private readonly dialogs = inject(Dialogs);
  private readonly openers = inject(Openers);

  protected get guest(): boolean {
    return isGuest(this.state.instagramUser?.uid);
  }

  protected async load(): Promise<void> {
    const { uid } = this.state.instagramUser ?? {};
    if (!uid || this.guest) return;
    this.failed.set(false);
    try {
      const [transactions] = await Promise.all([
        this.wallets.getTransactions(uid, 'user'),
        this.wallets.refresh(),
      ]);
      this.transactions.set(transactions);
    } catch {
      this.failed.set(true);
    }
  }

  protected async tradeForZintels(transaction: WalletTransaction): Promise<void> {
    if (this.changing()) return;
    this.changing.set(transaction.id);
    try {
      await this.wallets.transactionToZintel(transaction);
      void this.dialogs.succeed(this.texts.instant('WALLET_CONVERTED'));
      await this.load();
    } catch (error) {
      void this.dialogs.fail(refusalText(error, this.texts));
    } finally {
      this.changing.set('');
    }
  }

  protected buyZintels(): void {
    this.openers.close('profileModal');
    this.openers.close('transactionHistoryModal');
    void this.openers.open('cardModal');
  }
}
