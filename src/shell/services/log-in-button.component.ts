import { Component, inject } from '@angular/core';
import { Openers } from '../kit/openers/openers.service';
import { TranslateModule } from '../texts/translate.module';

/** Leads guests to an account, wherever something is only kept in one. */
@Component({
  selector: 'log-in-button',
  imports: [TranslateModule],
  template: `
    <button type="button" class="button main" (click)="logIn()">{{ 'LOGIN_SIGNUP' | translate }}</button>
  `,
})
export class LogInButtonComponent {
  private readonly openers = inject(Openers);

  protected logIn(): void {
    void this.openers.open('registerSocialModal');
  }
}
