/*
 * Lets a visitor sign up as a worker of the company in the address. CompanyPage reads the company
 * from the route, and the sign-up form creates the account with a record built by makeRecord. Once
 * the form hands that record over, enter stores it among the company's workers and sends the
 * browser on to the welcome page.
 */
import { Component, inject } from '@angular/core';
import { RouterLink } from '@angular/router';
import { documents } from '../../../catalogue';
import type { UserRecord } from '../../../model/user';
import { Page } from '../../services/page';
import '../../texts/company-login.texts';
import { TranslateModule } from '../../texts/translate.module';
import { type SignUp, SignUpFormComponent } from '../forms/signup-form.component';
import { newWorker } from '../new-record';
import { CompanyFrameComponent } from './company-frame.component';
import { CompanyPage } from './company-page';

/** A company's own registration page. Whoever registers here becomes one of the company's workers. */
@Component({
  selector: 'company-register',
  imports: [CompanyFrameComponent, SignUpFormComponent, RouterLink, TranslateModule],
  template: `
    <company-frame [page]="page" heading="COMPANY_REGISTER">
      <signup-form
        brief
        consentNeeded="COMPANY_CONSENT_NEEDED"
        [makeRecord]="makeRecord"
        (entered)="enter($event)"
        (known)="known = $event"
      />
      @if (known) {
        <p role="status">{{ 'COMPANY_WAY_IN' | translate }} {{ known }}</p>
      }
      <p>
        {{ 'HAVE_ACCOUNT' | translate }}
        <a [routerLink]="['/login', page.company.dbId]" replaceUrl>{{ 'LOGIN' | translate }}</a>
      </p>
    </company-frame>
  `,
})
export class CompanyRegisterComponent {
  /**
   * Made in a field initializer because the constructor of CompanyPage calls inject.
   */
  protected readonly page = new CompanyPage();
  /** An address that has an account already. */
  protected known = '';
  private readonly shell = inject(Page);

  /**
   * An arrow function keeps its `this` when the form calls it. It reads the company at that
   * moment, which may still hold nothing but its id.
   */
  protected readonly makeRecord = (person: SignUp, file: (path: string) => string) =>
    newWorker(person, this.shell.state, this.page.company, file);

  /** The next page asks for the worker's record, so it is written before the page changes. */
  protected async enter(record: UserRecord): Promise<void> {
    const { backend, dialogs, text } = this.shell;
    // The id is there even while the company is being read: load sets it before its first await.
    const worker = documents.companyWorkers(this.page.company.dbId!).at(record.uid);
    try {
      await backend.records.put(worker, record);
      // The room in the welcome address comes from the company's document, so without this wait it
      // could be empty.
      await this.page.loading;
      this.page.welcome();
    } catch (error) {
      console.error(error);
      const again = { title: text('FAIL'), text: text('COMPANY_JOIN_FAILED'), confirm: text('TRY_AGAIN') };
      // Trying again puts the same record under the same uid. Whoever declines stays on this page.
      if ((await dialogs.ask({ ...again, close: true })).confirmed) await this.enter(record);
    }
  }
}
