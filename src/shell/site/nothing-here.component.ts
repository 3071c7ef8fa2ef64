import { Component, inject, input } from '@angular/core';
import { RouterLink } from '@angular/router';
import { reload } from '../../backend/server-back';
import { SiteLanguage } from '../services/site-language';
import { TranslateModule } from '../texts/translate.module';

/** Shown by the root view in place of a screen: the address names none, or its screen could not be loaded. */
@Component({
  selector: 'nothing-here',
  imports: [RouterLink, TranslateModule],
  template: `
    @if (notLoaded()) {
      <h1>{{ 'NOT_LOADED' | translate }}</h1>
      <p>{{ 'NOT_LOADED_TEXT' | translate }}</p>
      <button type="button" class="button" (click)="reload()">{{ 'TRY_AGAIN' | translate }}</button>
    } @else {
      <h1>{{ 'NOTHING_HERE' | translate }}</h1>
      <p>{{ 'NOTHING_HERE_TEXT' | translate }}</p>
      <a class="button" routerLink="/">{{ 'BACK_HOME' | translate }}</a>
    }
  `,
  styleUrl: './notice-page.css',
})
export class NothingHereComponent {
  readonly notLoaded = input(false);

  constructor() {
    inject(SiteLanguage).speak();
  }

  protected readonly reload = reload;
}
