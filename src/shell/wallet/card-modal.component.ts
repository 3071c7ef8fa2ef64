/*
 * Lets somebody type in a card and a quantity, and makes one payment of it through `TopUp`. The
 * opener `cardModalClick` brings the wallet to fill and the amount missing there, and both are
 * kept until the form is submitted. The outcome of the payment then decides whether the dialog
 * stays for another try, hides without a word, or hides and reports success.
 */
import { Component, inject, type OnDestroy, signal, viewChild } from '@angular/core';
import { SMALLEST_PURCHASE } from '../../model/money';
import { ModalComponent } from '../kit/modal/modal.component';
import type { Screens } from '../kit/openers/screens';
import type { Filling } from '../services/filling';
import { Page } from '../services/page';
import '../services/wallet-line.texts';
import { TranslateModule } from '../texts/translate.module';
import { CardFormComponent } from './card-form.component';
import { TopUp } from './top-up';

/** Buys the platform's money with a card. */
@Component({
  selector: 'card-modal',
  imports: [CardFormComponent, ModalComponent, TranslateModule],
  template: `
    <kit-modal #modal id="cardModal" [heading]="'WALLET_BUY' | translate">
      <form class="sheet-body" novalidate (submit)="$event.preventDefault(); makePurchase()">
        <card-form [(quantity)]="quantity" />
        <div class="actions">
          <button type="submit" class="button main" [attr.aria-busy]="processing || null">
            {{ 'CARD_PAY' | translate }}
          </button>
          <button type="button" class="button" (click)="modal.hide()">{{ 'CANCEL' | translate }}</button>
        </div>
      </form>
    </kit-modal>
  `,
})
export class CardModalComponent implements OnDestroy {
  protected readonly quantity = signal(SMALLEST_PURCHASE);
  protected processing = false;
  private filling?: Filling;
  private readonly modal = viewChild.required(ModalComponent);
  private readonly form = viewChild.required(CardFormComponent);
  private readonly page = inject(Page);
  private readonly topUp = inject(TopUp);
  /**
   * Registered as soon as the component is built; `ngOnDestroy` calls the function handed back, so
   * no opener is left pointing at a destroyed dialog.
   */
  private readonly end = this.page.open.register('cardModalClick', ({ param }) => this.take(param));

  ngOnDestroy(): void {
    this.end();
  }

  /** Whose wallet is filled, and what is missing there, is said by whoever opened the dialog. */
  private take({ wallet, charged, missing }: Screens['cardModal']['param'] = {}): void {
    // Both parts are needed, otherwise `filling` is undefined and `TopUp` fills the user's own
    // wallet. Opening without a parameter therefore also clears an earlier target.
    this.filling = wallet && charged && { wallet, charged };
    // Rounded up so that the purchase covers the gap: 37.2 missing asks for 38, unless the
    // smallest purchase is more. With nothing missing the quantity stays as it was.
    if (missing) this.quantity.set(Math.max(SMALLEST_PURCHASE, Math.ceil(missing)));
  }

  protected async makePurchase(): Promise<void> {
    // A second press during a payment gets no card and ends at the next line, before anything is
    // charged.
    const card = this.processing ? undefined : this.form().read();
    if (!card) return;
    this.processing = true;
    try {
      const outcome = await this.topUp.with(card, this.quantity(), this.filling);
      // `TopUp` has already shown the fault, so the dialog stays open with its form. The `finally`
      // below still runs.
      if (outcome === 'failed') return;
      // What was charged is done with here, also where the money is still to come.
      this.modal().hide();
      // For `waits` there is no praise here: `TopUp` has said that the money is still to come.
      if (outcome === 'arrived') await this.page.dialogs.succeed(this.page.text('CARD_COMPONENT_12'));
    } finally {
      this.processing = false;
    }
  }
}
