/*
 * Lists the people in the room and, in a second tab, those who work at the company that has the
 * room. `here` is derived from the host's view, while `workers` is loaded once when the screen is
 * built. `people` picks one of the two by `tab` and feeds the single list template, which stands
 * inside the tabs or alone. Choosing a row opens the profile, and whoever has a position can also
 * be walked to.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, effect, inject, signal } from '@angular/core';
import { documents } from '../../../catalogue';
import type { PresentUser } from '../../../bridge/to-world';
import { goTo } from '../../host/toolbar/actions';
import { seeProfile } from '../../host/requests/meet';
import type { Someone } from '../../host/requests/person-actions';
import { IconComponent } from '../../kit/icon/icon.component';
import { RowComponent } from '../../kit/lists/row.component';
import { EmptyComponent } from '../../kit/states/empty.component';
import { TabsComponent } from '../../kit/tabs/tabs.component';
import { TranslateModule } from '../../texts/translate.module';
import { TranslationService } from '../../texts/translation.service';
import { shownName } from '../../../model/user';
import { nameFor } from '../../services/names';
import { PhoneListComponent, RowOfDirective } from '../list/list.component';
import { PhonePageComponent } from '../page.component';
import { Phone } from '../phone.service';
import { PersonMenuComponent } from './person-menu.component';
import { readable } from './readable';

/**
 * Only people in the room have a position, and the button for walking there is shown by that
 * alone.
 */
type Listed = Someone & { position?: PresentUser['position'] };

/** Who is in the room now, and who works at the company whose room it is. */
@Component({
  selector: 'room-user-screen',
  imports: [
    EmptyComponent,
    IconComponent,
    NgTemplateOutlet,
    PersonMenuComponent,
    PhoneListComponent,
    PhonePageComponent,
    RowComponent,
    RowOfDirective,
    TabsComponent,
    TranslateModule,
  ],
  template: `
    <phone-page [heading]="'PHONE_PEOPLE' | translate">
      @if (tabs().length > 1) {
        <kit-tabs [tabs]="tabs()" [(tab)]="tab"><ng-container [ngTemplateOutlet]="list" /></kit-tabs>
      } @else {
        <ng-container [ngTemplateOutlet]="list" />
      }
      <ng-template #list>
        <phone-list [(search)]="search">
          <ng-template [rowOf]="people()" let-person>
            <li
              kit-row
              person
              [heading]="person.full_name"
              [picture]="person.profile_picture"
              (chosen)="meet(person)"
            >
              @if (person.position; as position) {
                <button
                  type="button"
                  class="button icon"
                  [attr.aria-label]="('PEOPLE_WALK' | translate) + ' ' + person.full_name"
                  (click)="go(position)"
                >
                  <kit-icon name="walkTo" />
                </button>
              }
              <person-menu [person]="person" />
            </li>
          </ng-template>
          <kit-empty
            icon="people"
            [heading]="'PEOPLE_EMPTY' | translate"
            [text]="'PEOPLE_EMPTY_TEXT' | translate"
          >
            <button type="button" class="button main" (click)="phone.go('contatos')">
              {{ 'PHONE_CONTACTS' | translate }}
            </button>
          </kit-empty>
        </phone-list>
      </ng-template>
    </phone-page>
  `,
})
export class RoomUserScreenComponent {
  protected readonly phone = inject(Phone);
  private readonly texts = inject(TranslationService);
  protected readonly tab = signal<'room' | 'company'>('room');
  protected readonly search = signal('');
  /**
   * Stays empty without a company or when the list can't be read, and that is what keeps the
   * second tab away.
   */
  private readonly workers = signal<readonly Listed[]>([]);
  /**
   * The user is left out, so the count on the tab is of the others: four people in the room with
   * the user among them give three.
   */
  private readonly here = computed<readonly Listed[]>(() =>
    this.phone.host.view
      .people()
      .map(({ uid, full_name = '', profile_picture, company, position }) => ({
        uid,
        company,
        position,
        profile_picture,
        full_name: shownName({ uid, full_name: nameFor(uid, full_name, this.phone.host) }),
      }))
      .filter(({ uid }) => uid !== this.phone.uid),
  );
  protected readonly people = computed(() => (this.tab() === 'room' ? this.here() : this.workers()));
  /**
   * With five others here and three workers there are two tabs, counting 5 and 3. With no workers
   * there is one entry, and the template then shows the list without a tab bar.
   */
  protected readonly tabs = computed(() => {
    const room = { id: 'room' as const, label: this.texts.instant('PEOPLE_ROOM'), count: this.here().length };
    const count = this.workers().length;
    return count
      ? [room, { id: 'company' as const, label: this.texts.instant('PEOPLE_COMPANY'), count }]
      : [room];
  });

  constructor() {
    // The room is looked at once, so the workers are those of the room the user was in when the
    // screen was built.
    const { company } = this.phone.state.room ?? {};
    if (company) void this.loadWorkers(company);
    effect(() => {
      // Read only so that the effect depends on it: without this line the search would not be
      // emptied when the tab changes. It also runs once at the start, when the search is empty
      // anyway.
      this.tab();
      this.search.set('');
    });
  }

  /**
   * Only these three fields are handed on; the position and the company stay behind.
   */
  protected meet({ uid, full_name, profile_picture }: Listed): void {
    void seeProfile({ uid, full_name, profile_picture }, this.phone.host);
  }

  protected go(position: PresentUser['position']): void {
    void goTo({ position }, this.phone.host);
  }

  /** Whoever may not read the company's list sees the room's alone. */
  private async loadWorkers(company: string): Promise<void> {
    // Any failure gives an empty list, not only a refusal, so the promise started in the
    // constructor does not reject because of the read.
    const workers = await this.phone.host.backend.records
      .list(documents.companyWorkers(company))
      .catch(() => []);
    // The two fields after the spread win over the stored ones. Without a position, a worker's row
    // has no button for walking, even if that person is in the room right now. Names go through
    // `readable`, since they may be stored in capitals.
    this.workers.set(
      workers
        .filter(({ uid }) => uid !== this.phone.uid)
        .map((worker) => ({ ...worker, position: undefined, full_name: readable(worker.full_name) })),
    );
  }
}
