import { Component } from '@angular/core';
import { RouterLink } from '@angular/router';
import { TranslateModule } from '../texts/translate.module';

/** Shown by the root view when the address names no screen. */
@Component({
  selector: 'nothing-here',
  imports: [RouterLink, TranslateModule],
  template: `
    <h1>{{ 'NOTHING_HERE' | translate }}</h1>
    <p>{{ 'NOTHING_HERE_TEXT' | translate }}</p>
    <a class="button" routerLink="/">{{ 'BACK_HOME' | translate }}</a>
  `,
  styleUrl: './notice-page.css',
})
export class NothingHereComponent {}
