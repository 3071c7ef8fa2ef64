/*
 * Lists the user's contacts by name and lets one of them be chosen. The live list of contacts
 * passes through `withOriginals`, which looks up those stored without a name, and then through
 * `people`, which makes the names presentable and sorts them. What a choice means depends on
 * `toTransferList` in the shared state: while it holds things, the chosen person is offered them,
 * otherwise their profile opens. Cancelling empties that list and turns the screen back into a
 * plain list of contacts.
 */
import { Component, computed, inject } from '@angular/core';
import { documents } from '../../../catalogue';
import type { UserRecord } from '../../../model/user';
import { IconComponent } from '../../kit/icon/icon.component';
import { RowComponent } from '../../kit/lists/row.component';
import { EmptyComponent } from '../../kit/states/empty.component';
import { TranslateModule } from '../../texts/translate.module';
import { TranslationService } from '../../texts/translation.service';
import { PhoneListComponent, RowOfDirective } from '../list/list.component';
import { liveList } from '../../services/live-list';
import { withOriginals } from '../list/originals';
import { NeedsAccountComponent } from '../needs-account.component';
import { PhonePageComponent } from '../page.component';
import { Phone } from '../phone.service';
import { transferItens } from './give-things';
import { PersonMenuComponent } from './person-menu.component';
import { readable } from './readable';

/** The people whose contact the user has. Things that were chosen to be given away are given to one of them. */
@Component({
  selector: 'contact-screen',
  imports: [
    EmptyComponent,
    IconComponent,
    NeedsAccountComponent,
    PersonMenuComponent,
    PhoneListComponent,
    PhonePageComponent,
    RowComponent,
    RowOfDirective,
    TranslateModule,
  ],
  template: `
    <phone-page
      [heading]="(phone.state.toTransferList?.length ? 'THINGS_TO_WHOM' : 'PHONE_CONTACTS') | translate"
    >
      @if (phone.isGuest) {
        <needs-account />
      } @else {
        @if (phone.state.toTransferList?.length; as count) {
          <p class="giving">
            <span>{{ 'THINGS_CHOSEN' | translate }} {{ count }}</span>
            <button type="button" class="text-button" (click)="phone.state.toTransferList = null">
              {{ 'CANCEL' | translate }}
            </button>
          </p>
        }
        <phone-list [failed]="contacts.failed()" (retry)="contacts.load()">
          <ng-template [rowOf]="people()" let-person>
            <li
              kit-row
              person
              [heading]="person.full_name"
              [detail]="person.bio"
              [picture]="person.profile_picture"
              (chosen)="choose(person)"
            >
              <button
                type="button"
                class="button icon"
                [attr.aria-label]="('PERSON_WRITE' | translate) + ' ' + person.full_name"
                (click)="phone.go('chat', { talkTo: person })"
              >
                <kit-icon name="chat" />
              </button>
              <person-menu [person]="person" [without]="['write', 'contact']" />
            </li>
          </ng-template>
          <kit-empty
            icon="contact"
            [heading]="'CONTACTS_EMPTY' | translate"
            [text]="'CONTACTS_EMPTY_TEXT' | translate"
          >
            <button type="button" class="button main" (click)="phone.go('usuariosNaSala')">
              {{ 'PHONE_PEOPLE' | translate }}
            </button>
          </kit-empty>
        </phone-list>
      }
    </phone-page>
  `,
  styles: `
    .giving {
      display: flex;
      align-items: center;
      justify-content: space-between;
      padding: var(--gap-2) var(--gap-3);
      border-radius: var(--radius);
      background: var(--surface-2);
    }
  `,
})
export class ContactScreenComponent {
  protected readonly phone = inject(Phone);
  private readonly texts = inject(TranslationService);
  /**
   * The template also takes `failed` and `load` from here, to show a fault and to try again.
   */
  protected readonly contacts = liveList<UserRecord>(documents.contacts(this.phone.uid));
  /**
   * Only contacts without a full name are looked up among the users. One stored with just a uid
   * gets its name from there, while one that has a name is left as it is. What the contact itself
   * holds wins over the looked-up record.
   */
  private readonly known = withOriginals(this.contacts.records, documents.users(), ({ uid, full_name }) =>
    full_name ? undefined : uid,
  );
  /**
   * Undefined while the contacts are loading, and passed on as such, because the list component
   * tells loading from empty by it.
   */
  protected readonly people = computed(() =>
    this.known()
      ?.map((person) => ({
        ...person,
        full_name: readable(person.full_name) || this.texts.instant('PERSON_NAMELESS')!,
      }))
      .sort((one, next) => one.full_name.localeCompare(next.full_name)),
  );

  protected choose(person: UserRecord): void {
    // A successful transfer sets the list to null, after which the same touch opens the profile
    // again.
    if (this.phone.state.toTransferList?.length) void transferItens(person, this.phone.host);
    else this.phone.go('profile', { talkTo: person });
  }
}
