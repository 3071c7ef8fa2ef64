/*
 * Shows a signed-in student the wallet's balance with a button to open the wallet, and offers the
 * login to others. Opening the page runs the base class's setup, then restores the account and
 * refreshes the wallet without holding up the rendering. The template reads the balance from the
 * wallet service itself, so no copy is kept here that could go stale.
 */
import { Component, inject, type OnInit } from '@angular/core';
import { AmountComponent } from '../kit/lists/amount.component';
import { Openers } from '../kit/openers/openers.service';
import { LogInButtonComponent } from '../services/log-in-button.component';
import { WalletService } from '../services/wallet.service';
import { TranslateModule } from '../texts/translate.module';
import { PortalFrameComponent } from './portal-frame.component';
import { TrainingPage } from './training-page';

/** What the courses cost, and what the student has. */
@Component({
  selector: 'app-painel-financeiro',
  imports: [AmountComponent, LogInButtonComponent, PortalFrameComponent, TranslateModule],
  template: `
    <portal-frame [page]="this" block="main6" open="painel-financeiro">
      <h1>{{ 'TRAINING_MONEY' | translate }}</h1>
      <p class="lead">{{ 'TRAINING_FREE' | translate }}</p>
      <div class="note">
        @if (signedIn) {
          <p class="balance">
            {{ 'TRAINING_BALANCE' | translate }}
            <kit-amount [value]="wallets.balance()" />
          </p>
          <button type="button" class="button main" (click)="openWallet()">
            {{ 'TRAINING_WALLET' | translate }}
          </button>
        } @else {
          <p>{{ 'TRAINING_WALLET_GUEST' | translate }}</p>
          <log-in-button />
        }
      </div>
    </portal-frame>
  `,
  styles: `
    .balance {
      display: flex;
      align-items: center;
      gap: var(--gap-2);
    }

    kit-amount {
      font-size: var(--size-title);
    }
  `,
})
export class PainelFinanceiroComponent extends TrainingPage implements OnInit {
  protected readonly wallets = inject(WalletService);
  private readonly openers = inject(Openers);

  override ngOnInit(): void {
    // Has to stay: the base class puts the portal's kept record on the page here, and overriding
    // the hook would otherwise skip that.
    super.ngOnInit();
    // Can be left unawaited because the method catches its own failures.
    void this.showBalance();
  }

  private async showBalance(): Promise<void> {
    try {
      // Comes before the question whether somebody is signed in; asked earlier, it could be
      // answered before the session is back, and the refresh would be skipped.
      await this.accounts.restore();
      if (this.signedIn) await this.wallets.refresh();
    } catch (fault) {
      // The page stays usable when the account or the wallet can't be read; the balance then keeps
      // whatever the service holds.
      console.error('The wallet could not be read:', fault);
    }
  }

  protected openWallet(): void {
    void this.openers.open('transactionHistoryModal');
  }
}
