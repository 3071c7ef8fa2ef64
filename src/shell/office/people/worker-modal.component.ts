/*
 * Shows one worker of the company in a modal and saves what is changed there. show() stores just
 * the uid and a name; the entry itself is looked up in the office's current workers, so the view
 * follows changes made elsewhere. Edits are built as functions from staff.ts and go through
 * office.saveCompany, which gets a function of the document instead of a finished one. Those who
 * can't edit see the group as plain text.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { WORKER_GROUPS, type CompanyDocument, type CompanyWorker } from '../../../model/company';
import { SelectComponent } from '../../kit/forms/select.component';
import { SwitchComponent } from '../../kit/forms/switch.component';
import { IconComponent } from '../../kit/icon/icon.component';
import { AvatarComponent } from '../../kit/lists/avatar.component';
import { ModalComponent } from '../../kit/modal/modal.component';
import { TranslateModule } from '../../texts/translate.module';
import { Office } from '../office';
import '../screens';
import { CompanyWallet } from '../wallet/company-wallet';
import { groupOf } from './groups';
import { assign, dismiss, takeOn } from './staff';

/** One of the company's people: their group, their standing, and what the company hands them. */
@Component({
  selector: 'worker-modal',
  imports: [
    AvatarComponent,
    IconComponent,
    ModalComponent,
    SelectComponent,
    SwitchComponent,
    TranslateModule,
  ],
  template: `
    <kit-modal #modal id="workerModal" width="24rem" [heading]="worker()?.full_name || name()">
      @if (worker(); as person) {
        <div class="sheet-body">
          <kit-avatar size="6rem" [src]="person.profile_picture" [name]="person.full_name" />
          @if (office.canEdit) {
            <kit-select
              [label]="'WORKER_GROUP' | translate"
              [options]="groups()"
              [value]="person.kind"
              (valueChange)="selectUserKind($event)"
            />
            <kit-switch
              [label]="'WORKER_ADMIN' | translate"
              [hint]="(staysAdmin() ? 'WORKER_ADMIN_SELF' : 'WORKER_ADMIN_HINT') | translate"
              [disabled]="staysAdmin()"
              [value]="person.admin === true"
              (valueChange)="store(assign(person.uid, { admin: $event }))"
            />
            <div class="uses">
              <button type="button" class="button wide" (click)="wallet.transferItensToWorker(person)">
                <kit-icon name="gift" />{{ 'WORKER_PASS' | translate }}
              </button>
              @if (isSelf()) {
                <button type="button" class="button wide" (click)="editWorker()">
                  <kit-icon name="refresh" />{{ 'WORKER_REFRESH' | translate }}
                </button>
              }
              @if (!staysAdmin()) {
                <button type="button" class="button wide" (click)="removeWorker(person)">
                  <kit-icon name="userRemove" />{{ 'WORKER_REMOVE' | translate }}
                </button>
              }
            </div>
          } @else {
            <p>{{ groupKey() ?? 'WORKER_GROUP_NONE' | translate }}</p>
          }
        </div>
      } @else {
        <div class="sheet-body">
          <p>{{ 'WORKER_GONE' | translate }}</p>
        </div>
      }
    </kit-modal>
  `,
  styles: `
    kit-avatar {
      justify-self: center;
    }

    .uses {
      display: grid;
      gap: var(--gap-2);
    }

    p {
      text-align: center;
    }
  `,
})
export class WorkerModalComponent {
  protected readonly office = inject(Office);
  protected readonly wallet = inject(CompanyWallet);
  /**
   * The template can reach members of the class only, so the imported function is held here for
   * the admin switch.
   */
  protected readonly assign = assign;
  protected readonly uid = signal('');
  /** Whoever was removed meanwhile is still called so. */
  protected readonly name = signal('');
  /** As the company has them now: others may change or remove them meanwhile. */
  protected readonly worker = computed(() => this.office.workerById().get(this.uid()));
  /**
   * Undefined without a worker or a known group; the template then falls back to
   * WORKER_GROUP_NONE.
   */
  protected readonly groupKey = computed(() => groupOf(this.worker()?.kind));
  private readonly modal = viewChild.required(ModalComponent);

  /**
   * Both signals are set before the modal opens, so it never appears with the person shown before.
   * An entry without a full name is called by its uid.
   */
  show({ uid, full_name }: CompanyWorker): void {
    this.uid.set(uid);
    this.name.set(full_name || uid);
    this.modal().show();
  }

  /**
   * The first option has the value undefined, which is how a worker without a group is selected
   * and how a group is taken away again.
   */
  protected groups() {
    const { text } = this.office.page;
    return [
      { value: undefined, label: text('WORKER_GROUP_NONE') },
      ...WORKER_GROUPS.map((value) => ({ value: value as number, label: text(`WORKER_GROUP_${value}`) })),
    ];
  }

  protected isSelf(): boolean {
    // Before show() the uid is an empty string and without a user the right side is undefined, so
    // the two don't match by accident.
    return this.uid() === this.office.page.state.instagramUser?.uid;
  }

  /** Nobody locks themselves out. Those who run the platform come in anyway. */
  protected staysAdmin(): boolean {
    // When true, the admin switch is disabled and the button for removal is left out.
    return this.isSelf() && !this.office.superCanEdit;
  }

  protected async selectUserKind(kind: number | undefined): Promise<void> {
    // An undefined kind still counts as a change: assign spreads it over the entry, so it replaces
    // the old group.
    await this.store(assign(this.uid(), { kind }));
  }

  /** Takes over how the user is called and looks now. */
  protected async editWorker(): Promise<void> {
    const self = await this.office.page.accounts.refresh();
    // If refresh() yields nobody, nothing is stored. takeOn keeps the group and admin standing
    // that the company has on record and takes name and picture from the account.
    if (self) await this.store(takeOn(self));
  }

  protected async removeWorker(worker: CompanyWorker): Promise<void> {
    const { dialogs, text } = this.office.page;
    const { confirmed } = await dialogs.ask({
      title: text('WORKER_REMOVE'),
      text: `${worker.full_name ?? ''}. ${text('WORKER_REMOVE_TEXT')}`,
      confirm: text('OFFICE_TAKE_OUT'),
      cancel: text('CANCEL'),
      danger: true,
    });
    // The order matters: a declined question never reaches saveCompany, and the modal closes only
    // after the removal was stored. A save that fails leaves it open, unlike in store().
    if (confirmed && (await this.office.saveCompany(dismiss(worker)))) this.modal().hide();
  }

  /**
   * Shared way out for the group, the admin switch and the refresh: success leaves the modal open
   * and shows a toast.
   */
  protected async store(change: (fresh: CompanyDocument) => CompanyDocument): Promise<void> {
    const { toasts, text } = this.office.page;
    // The controls would go on showing what was not stored.
    if (!(await this.office.saveCompany(change))) this.modal().hide();
    else toasts.show(text('COMPANY_SAVED_TEXT'), 'check');
  }
}
