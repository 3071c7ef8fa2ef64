/*
 * Picks its view from two flags of the parent. While either is true kit-loading stands here, with
 * a fault text only if `unread` is set; when both are false the page counts as missing and a link
 * leads home.
 */
import { Component, input, output } from '@angular/core';
import { RouterLink } from '@angular/router';
import { LoadingComponent } from '../../kit/states/loading.component';
import { TranslateModule } from '../../texts/translate.module';
import './company.texts';

/** Stands where a company's page would: it is being read, could not be, or there is none. */
@Component({
  selector: 'no-company',
  imports: [RouterLink, LoadingComponent, TranslateModule],
  template: `
    @if (loading() || unread()) {
      <kit-loading [fault]="unread() && ('COMPANY_UNREAD' | translate)" (retry)="retry.emit()" />
    } @else {
      <h1>{{ 'COMPANY_NONE' | translate }}</h1>
      <p>{{ 'COMPANY_NONE_TEXT' | translate }}</p>
      <a class="button main" routerLink="/">{{ 'BACK_HOME' | translate }}</a>
    }
  `,
  styleUrl: '../notice-page.css',
})
export class NoCompanyComponent {
  readonly loading = input.required<boolean>();
  readonly unread = input.required<boolean>();
  /**
   * Passes on the request from kit-loading; the parent has to read again and update the flags.
   */
  readonly retry = output();
}
