/*
 * Shows the profile form to those who have an account and a log-in button to everybody else.
 * Nobody opens a dialog here that would load the form, so an effect watches for it and calls
 * load() once it is there.
 */
import { Component, effect, inject, untracked, viewChild } from '@angular/core';
import { isGuest } from '../../model/ids';
import { LogInButtonComponent } from '../services/log-in-button.component';
import { Page } from '../services/page';
import { SiteLanguage } from '../services/site-language';
import { TranslateModule } from '../texts/translate.module';
import { ProfileFormComponent } from './profile-form.component';

/** The same profile on a page with an address of its own. */
@Component({
  selector: 'profile-page',
  imports: [LogInButtonComponent, ProfileFormComponent, TranslateModule],
  template: `
    <h1>{{ 'PROFILE' | translate }}</h1>
    @if (hasAccount()) {
      <profile-form />
    } @else {
      <p>{{ 'PROFILE_NO_ACCOUNT' | translate }}</p>
      <log-in-button />
    }
  `,
  styles: `
    :host {
      display: block;
      width: min(40rem, 100% - 2rem);
      min-height: 65dvh;
      margin: var(--gap-6) auto;
    }

    h1 {
      padding-inline: var(--gap-5);
    }

    p,
    log-in-button {
      display: block;
      margin: var(--gap-4) var(--gap-5);
    }
  `,
})
export class ProfilePageComponent {
  private readonly page = inject(Page);
  private readonly form = viewChild(ProfileFormComponent);

  constructor() {
    inject(SiteLanguage).speak();
    // The form comes when it is known who is here, or when they log in.
    effect(() => {
      // Undefined until the form is drawn. Reading it here, outside of untracked(), makes the
      // effect run again when it appears.
      const form = this.form();
      // load() reads much of the page's state; tracked, a change of any signal among it would load
      // the form again.
      untracked(() => void form?.load());
    });
  }

  protected hasAccount(): boolean {
    // Guests have a uid as well, so having one isn't enough.
    const { uid } = this.page.state.instagramUser ?? {};
    return Boolean(uid) && !isGuest(uid);
  }
}
