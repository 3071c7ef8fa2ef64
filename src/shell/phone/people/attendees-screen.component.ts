import { Component, computed, DestroyRef, inject, signal } from '@angular/core';
import { call } from '../../../backend/call';
import { documents } from '../../../catalogue';
import type { EventOnAppBean } from '../../../model/agenda';
import { seeProfile } from '../../host/requests/meet';
import type { Someone } from '../../host/requests/person-actions';
import { RowComponent } from '../../kit/lists/row.component';
import { EmptyComponent } from '../../kit/states/empty.component';
import { knownAs } from '../../services/known-as';
import { eventHere } from '../../services/programme';
import { TranslateModule } from '../../texts/translate.module';
import { PhoneListComponent, RowOfDirective } from '../list/list.component';
import { PhonePageComponent } from '../page.component';
import { Phone } from '../phone.service';
import { PersonMenuComponent } from './person-menu.component';
import { readable } from './readable';

/** So many are read at first, and so many when one looks further. The others are found by how their name begins. */
const [FEW, MANY] = [200, 3000];

/**
 * Who came to the event that the user looks at, or that is on in this room. Elsewhere everybody who has joined the world,
 * here or not.
 */
@Component({
  selector: 'user-on-event',
  imports: [
    EmptyComponent,
    PersonMenuComponent,
    PhoneListComponent,
    PhonePageComponent,
    RowComponent,
    RowOfDirective,
    TranslateModule,
  ],
  template: `
    <phone-page [heading]="'PHONE_ATTENDEES' | translate">
      @if (members()) {
        <p class="note">
          @if (event(); as event) {
            {{ 'ATTENDEES_CAME' | translate }} {{ event.name }}
          } @else {
            {{ 'ATTENDEES_JOINED' | translate }} {{ phone.state.event?.name }}
          }
        </p>
      }
      <phone-list
        [search]="search()"
        [failed]="failed()"
        [goesOn]="goesOn()"
        (searchChange)="searchAll($event)"
        (ended)="readOn()"
        (retry)="load()"
      >
        <ng-template [rowOf]="others()" let-person>
          <li
            kit-row
            person
            [heading]="person.full_name"
            [picture]="person.profile_picture"
            (chosen)="meet(person)"
          >
            <person-menu [person]="person" />
          </li>
        </ng-template>
        <kit-empty
          icon="people"
          [heading]="'ATTENDEES_NOBODY' | translate"
          [text]="event() ? ('ATTENDEES_NOBODY_TEXT' | translate) : undefined"
        />
      </phone-list>
    </phone-page>
  `,
  styleUrl: '../lists.css',
  styles: `
    .note {
      margin: 0;
      padding: 0 var(--gap-1);
    }
  `,
})
export class AttendeesScreenComponent {
  protected readonly phone = inject(Phone);
  protected readonly event = signal<Pick<EventOnAppBean, 'id' | 'name'> | undefined>(undefined);
  protected readonly members = signal<readonly Someone[] | undefined>(undefined);
  protected readonly failed = signal(false);
  protected readonly search = signal('');
  /** There are more people than were read. */
  protected readonly goesOn = signal(false);
  protected readonly others = computed(() => this.members()?.filter(({ uid }) => uid !== this.phone.uid));

  /** Who came to the event as well, and isn't named yet. */
  private unnamed: readonly string[] = [];
  private isReading = false;

  constructor() {
    void this.load();
    inject(DestroyRef).onDestroy(() => (this.unnamed = []));
  }

  protected async load(): Promise<void> {
    this.failed.set(false);
    try {
      const event = await eventHere(this.phone.host);
      this.event.set(event);
      if (event) this.unnamed = await call('getEventVisitors', { event: event.id });
      const members = await (event ? this.nameSome() : this.read('', FEW));
      this.members.set(members);
      this.goesOn.set(event ? this.unnamed.length > 0 : members.length === FEW);
    } catch {
      this.failed.set(true);
    }
  }

  protected async readOn(): Promise<void> {
    if (!this.goesOn() || this.isReading) return;
    this.isReading = true;
    try {
      if (!this.event()) this.members.set(await this.read('', MANY));
      while (this.unnamed.length) {
        const more = await this.nameSome();
        this.members.update((known = []) => [...known, ...more]);
      }
    } catch {
      this.failed.set(true);
    }
    this.isReading = false;
    this.goesOn.set(false);
  }

  /** A large world is never read whole: the name is searched for where it is stored. */
  protected async searchAll(text: string): Promise<void> {
    this.search.set(text);
    if (!text.trim()) return;
    await this.readOn();
    if ((this.members()?.length ?? 0) < MANY || this.event()) return;
    const found = await this.read(text.trim(), FEW).catch(() => []);
    // Answers to what was typed before and after may have come in any order.
    this.members.update((known = []) => [
      ...known,
      ...found.filter(({ uid }) => !known.some((member) => member.uid === uid)),
    ]);
  }

  protected meet(person: Someone): void {
    void seeProfile(person, this.phone.host);
  }

  /** The next of those who came to the event: thousands at once would keep everybody waiting for the last. */
  private async nameSome(): Promise<Someone[]> {
    const world = String(this.phone.state.event?.id);
    const people = await knownAs(this.unnamed.slice(0, FEW), world, this.phone.host);
    this.unnamed = this.unnamed.slice(FEW);
    return people.map((person) => ({ ...person, full_name: readable(person.full_name) }));
  }

  private async read(from: string, limit: number): Promise<Someone[]> {
    const members = await this.phone.host.backend.records.list(
      documents.eventMembers(String(this.phone.state.event?.id)),
      {
        ...(from && { where: [['full_name', '>=', from[0]!.toLocaleUpperCase() + from.slice(1)]] }),
        order: ['full_name'],
        limit,
      },
    );
    return members.map((member) => ({ ...(member as Someone), full_name: readable(member.full_name) }));
  }
}
