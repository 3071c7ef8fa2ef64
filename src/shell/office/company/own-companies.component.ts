/*
 * Finds the companies that the signed-in person belongs to or runs, and leads on to the office of
 * one of them. The constructor starts `look`, which asks `find` for the list. A single company
 * goes straight to `open`; none or several go into `companies`, from which the template draws the
 * empty state or the choice. `open` only changes the address, and whoever listens to the query
 * does the rest.
 */
import { Component, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { documents } from '../../../catalogue';
import type { CompanyDocument } from '../../../model/company';
import { runsCompany } from '../../../model/rights';
import { RowComponent } from '../../kit/lists/row.component';
import { EmptyComponent } from '../../kit/states/empty.component';
import { LoadingComponent } from '../../kit/states/loading.component';
import { Page } from '../../services/page';
import { TranslateModule } from '../../texts/translate.module';
import '../office.texts';

/** Whoever comes without a company in the address means their own: the only one opens by itself. */
@Component({
  selector: 'own-companies',
  imports: [EmptyComponent, LoadingComponent, RowComponent, TranslateModule],
  template: `
    @let found = companies();
    @if (!found) {
      <kit-loading [fault]="failed()" (retry)="look()" />
    } @else if (found.length) {
      <h1>{{ 'OFFICE_WHICH' | translate }}</h1>
      <ul role="list">
        @for (company of found; track company.dbId) {
          <li
            kit-row
            icon="building"
            [heading]="company.name || company.dbId"
            [picture]="company.logo"
            (chosen)="open(company)"
          ></li>
        }
      </ul>
    } @else {
      <kit-empty
        icon="building"
        [heading]="'OFFICE_NO_COMPANY' | translate"
        [text]="'OFFICE_NO_COMPANY_TEXT' | translate"
      />
    }
  `,
  styles: `
    :host {
      display: block;
      width: min(30rem, 100%);
      margin-inline: auto;
    }

    ul {
      margin: var(--gap-4) 0;
      padding: 0;
    }
  `,
})
export class OwnCompaniesComponent {
  /**
   * Undefined means still looking, an empty list means that there is none. With exactly one
   * company it stays undefined, so the loading state remains while the address changes.
   */
  protected readonly companies = signal<readonly CompanyDocument[] | undefined>(undefined);
  /**
   * Shows only while `companies` is undefined, because the loading state is what displays it.
   */
  protected readonly failed = signal(false);
  private readonly page = inject(Page);
  private readonly router = inject(Router);

  constructor() {
    void this.look();
  }

  /**
   * Also runs on retry, so the old failure is cleared first. `open` is awaited inside the `try`,
   * so a navigation that rejects ends up as a failure here too.
   */
  protected async look(): Promise<void> {
    this.failed.set(false);
    try {
      const own = await this.find();
      if (own.length === 1) await this.open(own[0]!);
      else this.companies.set(own);
    } catch (error) {
      console.warn('The companies could not be read.', error);
      this.failed.set(true);
    }
  }

  /**
   * Empty commands keep the current path, and `merge` keeps the other parameters: `?uid=u1`
   * becomes `?uid=u1&id=c7`. `replaceUrl` takes the address without an id out of the history;
   * otherwise Back would lead to it, and a single company would open again at once.
   */
  protected async open({ dbId: id }: CompanyDocument): Promise<void> {
    await this.router.navigate([], { queryParams: { id }, queryParamsHandling: 'merge', replaceUrl: true });
  }

  /**
   * The order matters: `loggedIn` is asked after `restore`, and the records are read only for
   * somebody who is logged in. Everybody else gets an empty list, not a failure.
   */
  private async find(): Promise<CompanyDocument[]> {
    const { accounts, backend } = this.page;
    await accounts.restore();
    if (!accounts.loggedIn) return [];
    // What this browser has kept of somebody may be older than their company.
    const user = await accounts.refresh();
    // The list is asked for without a condition, and the choice is made here, since belonging to a
    // company and running it are two separate grounds.
    const all = await backend.records.list(documents.companies());
    return all.filter((company) => company.dbId === user?.company || runsCompany(user, { company }));
  }
}
