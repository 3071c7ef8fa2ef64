/*
 * Tells guests that this part of the phone needs an account and offers a button that opens the
 * sign-up dialog. Screens put it in place of their content when `phone.isGuest` holds, so it makes
 * no such check itself.
 */
import { Component, inject } from '@angular/core';
import { EmptyComponent } from '../kit/states/empty.component';
import { TranslateModule } from '../texts/translate.module';
import { Phone } from './phone.service';

/** Stands in the place of what only accounts keep. */
@Component({
  selector: 'needs-account',
  imports: [EmptyComponent, TranslateModule],
  template: `
    <kit-empty icon="user" [heading]="'PHONE_GUEST' | translate" [text]="'PHONE_GUEST_TEXT' | translate">
      <button type="button" class="button main" (click)="signUp()">{{ 'LOGIN_SIGNUP' | translate }}</button>
    </kit-empty>
  `,
})
export class NeedsAccountComponent {
  private readonly phone = inject(Phone);

  protected signUp(): void {
    void this.phone.host.open.open('registerSocialModal');
  }
}
