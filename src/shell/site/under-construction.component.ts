/*
 * Shows a fixed notice with a link home, and calls speak() on the site's language once as it is
 * created.
 */
import { Component, inject } from '@angular/core';
import { RouterLink } from '@angular/router';
import { SiteLanguage } from '../services/site-language';
import { TranslateModule } from '../texts/translate.module';

@Component({
  selector: 'under-construction',
  imports: [RouterLink, TranslateModule],
  template: `
    <h1>{{ 'UNDER_CONSTRUCTION' | translate }}</h1>
    <p>{{ 'UNDER_CONSTRUCTION_TEXT' | translate }}</p>
    <a class="button" routerLink="/">{{ 'BACK_HOME' | translate }}</a>
  `,
  styleUrl: './notice-page.css',
})
export class UnderConstructionComponent {
  constructor() {
    // inject() needs an injection context, which the constructor has; in ngOnInit it would throw.
    inject(SiteLanguage).speak();
  }
}
