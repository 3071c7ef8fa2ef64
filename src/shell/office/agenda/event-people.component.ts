/*
 * Shows the people an event or activity has in one role, and lets editors notify, remove or add
 * them. The list is read from the event itself, and changes go through the agenda service rather
 * than into local state. How somebody is added depends on the source list: without one there is a
 * search, with an empty one a notice, and otherwise a choice among those not yet in the role.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import type { AgendaPerson, EventOnAppBean, Role } from '../../../model/agenda';
import { SelectComponent } from '../../kit/forms/select.component';
import { IconComponent } from '../../kit/icon/icon.component';
import { longList } from '../../kit/lists/long-list';
import { RowComponent } from '../../kit/lists/row.component';
import { TranslateModule } from '../../texts/translate.module';
import { Office } from '../office';
import { PersonSearchComponent } from '../people/person-search.component';
import { Agenda } from './agenda';

/** One of the lists of people of an event or activity. An activity's people are chosen `from` those of its event. */
@Component({
  selector: 'event-people',
  imports: [IconComponent, PersonSearchComponent, RowComponent, SelectComponent, TranslateModule],
  template: `
    <div class="head">
      <h3>{{ label() | translate }}</h3>
      @if (office.canEdit && !from() && people().length) {
        <button type="button" class="button" (click)="agenda.notify(event(), role())">
          <kit-icon name="bell" />{{ 'NOTICE_ALL' | translate }}
        </button>
      }
    </div>
    <ul>
      @for (person of list.shown(); track person.uid) {
        <li kit-row person [heading]="person.full_name || person.uid" [picture]="person.profile_picture">
          @if (office.canEdit) {
            <button
              type="button"
              class="button icon"
              [attr.aria-label]="('NOTICE_SEND' | translate) + ' ' + person.full_name"
              (click)="agenda.notifyUser(event(), person)"
            >
              <kit-icon name="bell" />
            </button>
            <button
              type="button"
              class="button icon"
              [attr.aria-label]="('OFFICE_TAKE_OUT' | translate) + ' ' + person.full_name"
              (click)="agenda.removeSpeaker(event(), person, role())"
            >
              <kit-icon name="remove" />
            </button>
          }
        </li>
      }
    </ul>
    @if (list.hasMore()) {
      <button type="button" class="button wide" (click)="list.twiceAsMany()">
        {{ 'KIT_MORE' | translate }}
      </button>
    }
    @if (!office.canEdit) {
    } @else if (from()?.length === 0) {
      <p>{{ 'EVENT_PEOPLE_FIRST' | translate }}</p>
    } @else if (from()) {
      <kit-select
        [options]="options()"
        [placeholder]="'EVENT_CHOOSE_PERSON' | translate"
        [(value)]="chosen"
        (valueChange)="changeSpeaker($event)"
      />
    } @else {
      <person-search question="EVENT_PERSON_FOUND" (found)="agenda.addSpeaker(event(), $event, role())" />
    }
  `,
  styleUrl: '../screen.css',
  styles: `
    :host {
      gap: var(--gap-3);
    }
  `,
})
export class EventPeopleComponent {
  readonly event = input.required<EventOnAppBean>();
  readonly role = input.required<Role>();
  /**
   * Undefined and empty mean different things: undefined offers the search and the notice to all,
   * while an empty list says that the event needs people first.
   */
  readonly from = input<readonly AgendaPerson[]>();
  protected readonly office = inject(Office);
  protected readonly agenda = inject(Agenda);
  /**
   * The `as const` keeps the exact text keys in the type, where a plain template string would
   * widen to string.
   */
  protected readonly label = computed(() => `EVENT_${this.role()}` as const);
  /**
   * A record without this list counts as having nobody.
   */
  protected readonly people = computed(() => this.event()[this.role()] ?? []);
  protected readonly list = longList(this.people);
  protected readonly chosen = signal<string | undefined>(undefined);
  /**
   * People already in the role are left out by uid, so nobody can be picked twice: with a, b and c
   * to choose from and b in the role, a and c are offered.
   */
  protected readonly options = computed(() => {
    const there = new Set(this.people().map(({ uid }) => uid));
    const free = (this.from() ?? []).filter(({ uid }) => !there.has(uid));
    // The cast lets the options share the type of the chosen value, which is undefined while
    // nobody is picked.
    return free.map(({ uid, full_name }) => ({ value: uid as string | undefined, label: full_name || uid }));
  });

  /**
   * The select gives back a uid, but the agenda takes the whole person, so it is looked up in the
   * source list. An unknown or undefined uid adds nobody.
   */
  protected async changeSpeaker(uid: string | undefined): Promise<void> {
    const person = this.from()?.find((one) => one.uid === uid);
    if (person) await this.agenda.addSpeaker(this.event(), person, this.role());
    // Emptied after the adding is done, so that the select is ready for the next person.
    this.chosen.set(undefined);
  }
}
