import { Component, inject } from '@angular/core';
import { RouterLink } from '@angular/router';
import { documents } from '../../../catalogue';
import type { UserRecord } from '../../../model/user';
import { Page } from '../../services/page';
import '../../texts/company-login.texts';
import { TranslateModule } from '../../texts/translate.module';
import { LoginFormComponent } from '../forms/login-form.component';
import { CompanyFrameComponent } from './company-frame.component';
import { CompanyPage } from './company-page';

/** A company's own login page. It admits the company's people, or everyone where the company says so. */
@Component({
  selector: 'company-login',
  imports: [CompanyFrameComponent, LoginFormComponent, RouterLink, TranslateModule],
  template: `
    <company-frame [page]="page" heading="COMPANY_LOGIN">
      <login-form consentNeeded="COMPANY_CONSENT_NEEDED" (entered)="enter($event)" />
      <p>
        {{ 'NO_ACCOUNT' | translate }}
        <a [routerLink]="['/register', page.company.dbId]" replaceUrl>{{ 'REGISTER' | translate }}</a>
      </p>
    </company-frame>
  `,
})
export class CompanyLoginComponent {
  protected readonly page = new CompanyPage();
  private readonly shell = inject(Page);

  protected async enter(record: UserRecord): Promise<void> {
    this.shell.accounts.remember(record);
    await this.page.loading;
    try {
      if (this.page.company.allCanEnter || (await this.agree(record.uid))) this.page.welcome();
      else await this.shell.dialogs.fail(this.refusal(record));
    } catch (error) {
      console.error(error);
      await this.shell.dialogs.fail(this.shell.text('LOGIN_FAILED'));
    }
  }

  /** Registering needs a new account, so others have to let in who has one. */
  private refusal({ email = '' }: UserRecord): string {
    const { text } = this.shell;
    return `${text('COMPANY_NOT_REGISTERED')}\n\n${text('COMPANY_WAY_IN')} ${email}`;
  }

  /** Notes in the worker's record that they have accepted how data is used. False for somebody who is no worker. */
  private async agree(uid: string): Promise<boolean> {
    const worker = documents.companyWorkers(this.page.company.dbId!).at(uid);
    return this.shell.backend.records.change<object>(worker, { lgpdAgreed: true });
  }
}
