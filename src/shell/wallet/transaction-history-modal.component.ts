/*
 * Shows the wallet's balance and its transactions, and turns a charged payment that never became
 * money into Zintels. `load` fills the list and refreshes the balance, and runs again after a
 * successful exchange. From here the user can also go on to the card dialog.
 */
import { Component, inject, signal } from '@angular/core';
import type { WalletTransaction } from '../../catalogue';
import { isGuest } from '../../model/ids';
import { LogInButtonComponent } from '../services/log-in-button.component';
import { Page } from '../services/page';
import { AmountComponent } from '../kit/lists/amount.component';
import { ModalComponent } from '../kit/modal/modal.component';
import { EmptyComponent } from '../kit/states/empty.component';
import { LoadingComponent } from '../kit/states/loading.component';
import { refusalText } from '../services/refusals.texts';
import { WalletService } from '../services/wallet.service';
import { TranslateModule } from '../texts/translate.module';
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
  protected readonly transactions = signal<readonly WalletTransaction[] | undefined>(undefined);
  protected readonly failed = signal(false);
  /** The payment that is being turned into money. */
  protected readonly changing = signal('');
  protected readonly wallets = inject(WalletService);
  private readonly page = inject(Page);

  protected get uid(): string {
    return this.page.state.instagramUser?.uid ?? '';
  }

  protected get guest(): boolean {
    return isGuest(this.uid);
  }

  protected async load(): Promise<void> {
    const { uid } = this;
    // Without an account nothing is read, and `transactions` stays undefined.
    if (!uid || this.guest) return;
    this.failed.set(false);
    try {
      // The balance is refreshed for its effect on the service and its result is dropped, but a
      // failure of either call marks the load as failed.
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
    // The id doubles as a lock: while one payment is being exchanged, a press on any other does
    // nothing.
    if (this.changing()) return;
    this.changing.set(transaction.id);
    try {
      await this.wallets.transactionToZintel(transaction);
      void this.page.dialogs.succeed(this.page.text('WALLET_CONVERTED'));
      // Awaited, so the lock holds until the list has been read again. `load` catches its own
      // failed readings, so these don't appear as a refused exchange.
      await this.load();
    } catch (error) {
      void this.page.dialogs.fail(refusalText(error, this.page));
    } finally {
      this.changing.set('');
    }
  }

  protected buyZintels(): void {
    const { open } = this.page;
    open.close('profileModal');
    open.close('transactionHistoryModal');
    // Opened without a parameter, so the user's own wallet is filled.
    void open.open('cardModal');
  }
}
