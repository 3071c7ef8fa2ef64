import { Component } from '@angular/core';
import { ModalComponent } from '../kit/modal/modal.component';
import { TranslateModule } from '../texts/translate.module';
import { ProfileFormComponent } from './profile-form.component';

/** The logged-in user's profile: `openers.open('profileModal')`. */
@Component({
  selector: 'profile-modal',
  imports: [ModalComponent, ProfileFormComponent, TranslateModule],
  template: `
    <kit-modal id="profileModal" width="36rem" [heading]="'PROFILE' | translate" (opened)="form.load()">
      <profile-form #form />
      <a href="/userprofile" target="_blank">{{ 'PROFILE_OWN_PAGE' | translate }}</a>
    </kit-modal>
  `,
  styles: `
    a {
      display: block;
      padding: 0 var(--gap-5) var(--gap-5);
    }
  `,
})
export class ProfileModalComponent {}
