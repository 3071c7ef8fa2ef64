import { Component, computed, inject, signal } from '@angular/core';
import { documents } from '../../../catalogue';
import { seeProfile } from '../../host/requests/meet';
import type { Someone } from '../../host/requests/person-actions';
import { SearchComponent } from '../../kit/forms/search.component';
import { RowComponent } from '../../kit/lists/row.component';
import { EmptyComponent } from '../../kit/states/empty.component';
import { LoadingComponent } from '../../kit/states/loading.component';
import { TranslateModule } from '../../texts/translate.module';
import { PhonePageComponent } from '../page.component';
import { Phone } from '../phone.service';
import { PersonMenuComponent } from './person-menu.component';
import { isNamed, readable } from './readable';

/** More are found by their name. */
const MOST = 200;

/** Everybody who has joined the event, here or not. */
@Component({
  selector: 'user-on-event',
  imports: [
    EmptyComponent,
    LoadingComponent,
    PersonMenuComponent,
    PhonePageComponent,
    RowComponent,
    SearchComponent,
    TranslateModule,
  ],
  template: `
    <phone-page [heading]="'PHONE_ATTENDEES' | translate">
      @if (members()) {
        <kit-search [(text)]="search" (textChange)="searchAll($event)" />
        <ul>
          @for (person of found(); track person.uid) {
            <li
              kit-row
              person
              [heading]="person.full_name"
              [picture]="person.profile_picture"
              (chosen)="meet(person)"
            >
              <person-menu [person]="person" />
            </li>
          } @empty {
            <kit-empty icon="people" [heading]="'PHONE_NOT_FOUND' | translate" />
          }
        </ul>
      } @else {
        <kit-loading [fault]="failed()" (retry)="load()" />
      }
    </phone-page>
  `,
  styleUrl: '../lists.css',
})
export class AttendeesScreenComponent {
  protected readonly phone = inject(Phone);
  protected readonly members = signal<readonly Someone[] | undefined>(undefined);
  protected readonly failed = signal(false);
  protected readonly search = signal('');
  protected readonly found = computed(() =>
    (this.members() ?? []).filter(
      ({ uid, full_name }) => uid !== this.phone.uid && isNamed(full_name, this.search()),
    ),
  );

  constructor() {
    void this.load();
  }

  protected async load(): Promise<void> {
    this.failed.set(false);
    try {
      this.members.set(await this.read(''));
    } catch {
      this.failed.set(true);
    }
  }

  /** A large event is not read whole: the name is searched for where it is stored. */
  protected async searchAll(text: string): Promise<void> {
    const known = this.members() ?? [];
    if (!text.trim() || known.length < MOST) return;
    const found = await this.read(text.trim()).catch(() => []);
    const fresh = found.filter(({ uid }) => !known.some((member) => member.uid === uid));
    if (fresh.length) this.members.set([...known, ...fresh]);
  }

  protected meet(person: Someone): void {
    void seeProfile(person, this.phone.host);
  }

  private async read(from: string): Promise<Someone[]> {
    const members = await this.phone.host.backend.records.list(
      documents.eventMembers(String(this.phone.state.event?.id)),
      {
        ...(from && { where: [['full_name', '>=', from[0]!.toLocaleUpperCase() + from.slice(1)]] }),
        order: ['full_name'],
        limit: MOST,
      },
    );
    return members.map((member) => ({ ...(member as Someone), full_name: readable(member.full_name) }));
  }
}
