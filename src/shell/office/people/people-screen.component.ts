/*
 * Shows the company's team as a list that can be searched and grows on demand, and takes new
 * people on. The workers come from the shared `Office`; `found` narrows them by the search text,
 * and `list` decides how many of those are shown. A chosen row hands its worker to the dialog.
 * Somebody new comes from the search by e-mail, goes through `addWorker` into the company's
 * record, and appears in the list once the watched record brings them back.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import type { CompanyWorker } from '../../../model/company';
import type { UserRecord } from '../../../model/user';
import { SearchComponent } from '../../kit/forms/search.component';
import { RowComponent } from '../../kit/lists/row.component';
import { EmptyComponent } from '../../kit/states/empty.component';
import { TranslateModule } from '../../texts/translate.module';
import { longList, named } from '../../kit/lists/long-list';
import { MoreBelowComponent } from '../../kit/lists/more-below.component';
import { Office } from '../office';
import { groupOf } from './groups';
import { PersonSearchComponent } from './person-search.component';
import { takeOn } from './staff';
import { WorkerModalComponent } from './worker-modal.component';

/** The company's people. What can be done about one of them stands in their own dialog. */
@Component({
  selector: 'people-screen',
  imports: [
    EmptyComponent,
    MoreBelowComponent,
    PersonSearchComponent,
    RowComponent,
    SearchComponent,
    TranslateModule,
    WorkerModalComponent,
  ],
  template: `
    <div class="head">
      <h2>{{ 'OFFICE_PEOPLE' | translate }}</h2>
      <span class="lead">{{ office.workers().length.toLocaleString(office.language) }}</span>
    </div>
    @if (office.canEdit) {
      <person-search question="WORKER_FOUND_TEXT" (found)="addWorker($event)" />
    }
    @if (office.workers().length) {
      <div class="part">
        <kit-search [label]="'WORKERS_SEARCH' | translate" [(text)]="search" />
        <ul>
          @for (worker of list.shown(); track worker.uid) {
            <li
              kit-row
              person
              [heading]="worker.full_name || worker.uid"
              [detail]="detailOf(worker)"
              [picture]="worker.profile_picture"
              (chosen)="modal().show(worker)"
            ></li>
          }
        </ul>
        @if (list.hasMore()) {
          <more-below (near)="list.more()" />
        } @else if (!found().length) {
          <kit-empty icon="search" [heading]="'OFFICE_NOT_FOUND' | translate" />
        }
      </div>
    } @else {
      <kit-empty
        icon="people"
        [heading]="'WORKERS_EMPTY' | translate"
        [text]="office.canEdit ? ('WORKERS_EMPTY_TEXT' | translate) : undefined"
      />
    }
    <worker-modal />
  `,
  styleUrl: '../screen.css',
})
export class PeopleScreenComponent {
  protected readonly office = inject(Office);
  protected readonly search = signal('');
  /**
   * Searches by the same words that the row has as its heading, so somebody without a name is
   * found by their uid. It is worked out again when the team or the search text changes.
   */
  protected readonly found = computed(() =>
    named(this.office.workers(), ({ full_name, uid }) => full_name || uid, this.search()),
  );
  /**
   * Has to stand below `search` and `found`: fields are set in order, and this one is handed both
   * signals.
   */
  protected readonly list = longList(this.found, this.search);
  /**
   * Exists only once the view has been created, and reading it earlier throws. The template reads
   * it at the click on a row.
   */
  protected readonly modal = viewChild.required(WorkerModalComponent);

  /**
   * In English, kind 2 together with `admin` gives `Staff · Runs the company`, provided that
   * `WORKER_GROUPS` holds 2. A part that does not apply drops out with its dot, and with neither
   * the detail is an empty string.
   */
  protected detailOf({ kind, admin }: CompanyWorker): string {
    const { text } = this.office.page;
    const group = groupOf(kind);
    return [group && text(group), admin && text('WORKER_ADMIN')].filter(Boolean).join(' · ');
  }

  /**
   * Texts still being typed in the company's form are stored in the same step as the new person.
   * `takeOn` gives a change, not a finished record, so it is applied to the team as it is stored
   * at that moment and colleagues added meanwhile remain.
   */
  protected async addWorker(person: UserRecord): Promise<void> {
    const { toasts, text } = this.office.page;
    const { texts, fault } = this.office.form.recent();
    // `saveCompany` has already told of the failure in a dialog, so nothing more is said here.
    if (!(await this.office.saveCompany(takeOn(person), texts))) return;
    // The person is stored even when a text of the form has a fault; the message then says both,
    // with the reason at the end.
    if (fault) toasts.show(`${text('COMPANY_WAITS')} ${text(fault)}`, 'warning', 8000);
    else toasts.show(text('COMPANY_SAVED_TEXT'), 'check');
  }
}
