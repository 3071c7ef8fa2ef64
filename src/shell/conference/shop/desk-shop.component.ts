/*
 * Lets a user pick a thing for the desk and starts its sale. The shelf reports the choice, the
 * window closes, and only then does choose run, so the dialogs that follow don't meet an open
 * shop. The sale itself, with balance and payment, lies in offer.
 */
import { Component, inject } from '@angular/core';
import { isGuest } from '../../../model/ids';
import { ModalComponent } from '../../kit/modal/modal.component';
import { DeskShelfComponent } from '../../services/desk/shelf.component';
import type { DeskThing } from '../../services/desk/things';
import { offerAccount } from '../../services/offer-account';
import { Page } from '../../services/page';
import { TranslateModule } from '../../texts/translate.module';
import { offer } from './offer';
import './shop.texts';

/** Sells post-its and shared documents to whoever sits in a meeting. */
@Component({
  selector: 'desk-shop',
  imports: [DeskShelfComponent, ModalComponent, TranslateModule],
  template: `
    <kit-modal #shop id="deskShopModal" [heading]="'DESK_SHOP_WHICH' | translate">
      <desk-shelf (chosen)="shop.hide(); choose($event)" />
    </kit-modal>
  `,
})
export class DeskShopComponent {
  private readonly page = inject(Page);

  protected choose(thing: DeskThing): void {
    const { uid } = this.page.state.instagramUser ?? {};
    // A missing user has no uid and is treated like a guest: both are offered an account, since a
    // purchase needs a user to receive it.
    void (!uid || isGuest(uid) ? offerAccount(this.page) : offer(thing, this.page));
  }
}
