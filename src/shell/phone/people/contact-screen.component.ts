import { Component, computed, inject, type OnDestroy, signal } from '@angular/core';
import { documents } from '../../../catalogue';
import type { UserRecord } from '../../../model/user';
import { SearchComponent } from '../../kit/forms/search.component';
import { IconComponent } from '../../kit/icon/icon.component';
import { RowComponent } from '../../kit/lists/row.component';
import { EmptyComponent } from '../../kit/states/empty.component';
import { LoadingComponent } from '../../kit/states/loading.component';
import { TranslateModule } from '../../texts/translate.module';
import { NeedsAccountComponent } from '../needs-account.component';
import { PhonePageComponent } from '../page.component';
import { Phone } from '../phone.service';
import { PersonMenuComponent } from './person-menu.component';
import { isNamed, readable } from './readable';

/** The people whose contact the user has. */
@Component({
  selector: 'contact-screen',
  imports: [
    EmptyComponent,
    IconComponent,
    LoadingComponent,
    NeedsAccountComponent,
    PersonMenuComponent,
    PhonePageComponent,
    RowComponent,
    SearchComponent,
    TranslateModule,
  ],
  template: `
    <phone-page [heading]="'PHONE_CONTACTS' | translate">
      @if (phone.isGuest) {
        <needs-account />
      } @else if (contacts(); as all) {
        @if (all.length) {
          <kit-search [(text)]="search" />
        } @else {
          <kit-empty
            icon="contact"
            [heading]="'CONTACTS_EMPTY' | translate"
            [text]="'CONTACTS_EMPTY_TEXT' | translate"
          >
            <button type="button" class="button main" (click)="phone.go('usuariosNaSala')">
              {{ 'PHONE_PEOPLE' | translate }}
            </button>
          </kit-empty>
        }
        <ul>
          @for (person of found(); track person.uid) {
            <li
              kit-row
              person
              [heading]="person.full_name"
              [detail]="person.bio"
              [picture]="person.profile_picture"
              (chosen)="phone.go('profile', { talkTo: person })"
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
          } @empty {
            @if (all.length) {
              <kit-empty icon="search" [heading]="'PHONE_NOT_FOUND' | translate" />
            }
          }
        </ul>
      } @else {
        <kit-loading [fault]="failed()" (retry)="load()" />
      }
    </phone-page>
  `,
  styleUrl: '../lists.css',
})
export class ContactScreenComponent implements OnDestroy {
  protected readonly phone = inject(Phone);
  protected readonly contacts = signal<readonly UserRecord[] | undefined>(undefined);
  protected readonly failed = signal(false);
  protected readonly search = signal('');
  protected readonly found = computed(() =>
    (this.contacts() ?? []).filter(({ full_name }) => isNamed(full_name, this.search())),
  );
  private end = () => {};

  constructor() {
    this.load();
  }

  ngOnDestroy(): void {
    this.end();
  }

  protected load(): void {
    if (this.phone.isGuest) return;
    this.end();
    this.failed.set(false);
    this.end = this.phone.host.backend.records.watchList(
      documents.contacts(this.phone.uid),
      (contacts) =>
        this.contacts.set(
          contacts
            .map((contact) => ({ ...contact, full_name: readable(contact.full_name) }))
            .sort((one, next) => one.full_name.localeCompare(next.full_name)),
        ),
      { failed: () => this.failed.set(true) },
    );
  }
}
