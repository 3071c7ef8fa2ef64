/*
 * Shows one of two buttons, depending on whether the uid in the page's state is a guest's. A
 * guest's click runs enter, which either opens the registration modal at once or first explains in
 * a dialog what an account is good for and lets the answer choose the tab. Anybody else gets an
 * icon that opens their contacts. The component keeps no state of its own and reads all of it from
 * the injected Page.
 */
import { Component, inject } from '@angular/core';
import { isGuest } from '../../../model/ids';
import { IconComponent } from '../../kit/icon/icon.component';
import { openContacts } from '../../services/open-contacts';
import { Page } from '../../services/page';
import { TranslateModule } from '../../texts/translate.module';
import '../../texts/accounts.texts';
import '../conference.texts';

/** Who has an account finds it here; whoever looks on without one may take part. */
@Component({
  selector: 'own-account',
  imports: [IconComponent, TranslateModule],
  template: `
    @if (isGuest(page.state.instagramUser?.uid)) {
      <button type="button" class="button" (click)="enter()">
        <kit-icon name="user" />{{ 'TAKE_PART' | translate }}
      </button>
    } @else {
      <button
        type="button"
        class="button icon"
        [title]="'MY_ACCOUNT' | translate"
        [attr.aria-label]="'MY_ACCOUNT' | translate"
        (click)="openContacts(page)"
      >
        <kit-icon name="user" />
      </button>
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    :host-context(.page) .button {
      background: var(--field);
    }
  `,
})
export class AccountComponent {
  protected readonly page = inject(Page);
  /**
   * A template reaches only the members of its class, so imported functions it calls have to be
   * held as fields; the same goes for openContacts.
   */
  protected readonly isGuest = isGuest;
  protected readonly openContacts = openContacts;

  /** Private events are for people who are known; of others one hears first what an account is good for. */
  protected async enter(): Promise<void> {
    // Read on each click, so the event checked below is the one in the state at that moment.
    const { dialogs, open, state, text } = this.page;
    // Leaves before the dialog and names no tab. Without an event in the state the condition is
    // undefined, and the dialog is shown as for a public one.
    if (state.event?.private) return open.open('registerSocialModal');
    // The answer tells which button ended the dialog: confirm leads to registering, second to
    // logging in. With any other answer neither line below applies and nothing opens.
    const { by } = await dialogs.ask({
      title: text('TAKE_PART'),
      text: text('TAKE_PART_TEXT'),
      confirm: text('REGISTER'),
      second: text('LOGIN'),
      close: true,
    });
    if (by === 'confirm') await this.toggleLoginTab('register');
    if (by === 'second') await this.toggleLoginTab('login');
  }

  /**
   * Both answers lead to the same modal and differ just in the tab handed to it.
   */
  private toggleLoginTab(loginTab: 'login' | 'register'): Promise<void> {
    return this.page.open.open('registerSocialModal', { loginTab });
  }
}
