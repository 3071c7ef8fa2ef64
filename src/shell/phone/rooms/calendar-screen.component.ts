/*
 * Merges two live lists, the dates the user has noted and those planned with them, into one agenda
 * with coming dates first. `dates` is recomputed from both lists and the clock, and stays
 * undefined until both have loaded. A row leads to the room of its date after a confirmation. It
 * can be removed only if the user is not among its people, because removing touches nothing but
 * the user's own calendar. Guests are shown a request for an account instead of the list.
 */
import { Component, computed, inject } from '@angular/core';
import { documents } from '../../../catalogue';
import { earliestFirst, type EventOnAppBean } from '../../../model/agenda';
import { dashboardAddress, speakerAddress } from '../../services/address';
import { agrees } from '../../services/agree';
import { IconComponent } from '../../kit/icon/icon.component';
import { RowComponent } from '../../kit/lists/row.component';
import { EmptyComponent } from '../../kit/states/empty.component';
import { TranslateModule } from '../../texts/translate.module';
import { TranslationService } from '../../texts/translation.service';
import { NeedsAccountComponent } from '../needs-account.component';
import { PhoneListComponent, RowOfDirective } from '../list/list.component';
import { clock } from '../../services/clock';
import { liveList } from '../../services/live-list';
import { NeedsCompanyComponent } from '../../services/needs-company.component';
import { gotoProgramme } from '../../services/programme';
import { PhonePageComponent } from '../page.component';
import { Phone } from '../phone.service';
import { when } from '../when';
import { notedDates } from './noted-dates';

/** What the user wants to be at, and what companies have planned with them. */
@Component({
  selector: 'calendar-screen',
  imports: [
    EmptyComponent,
    IconComponent,
    NeedsAccountComponent,
    NeedsCompanyComponent,
    PhoneListComponent,
    PhonePageComponent,
    RowComponent,
    RowOfDirective,
    TranslateModule,
  ],
  template: `
    <phone-page [heading]="'PHONE_AGENDA' | translate">
      @if (phone.isGuest) {
        <needs-account />
      } @else {
        <phone-list [failed]="chosen.failed() || planned.failed()" (retry)="chosen.load(); planned.load()">
          <ng-template [rowOf]="dates()" let-entry>
            <li
              kit-row
              icon="calendar"
              [heading]="entry.name"
              [detail]="day(entry.start)"
              [picture]="entry.icon"
              [class.past]="isOver(entry)"
              (chosen)="goto(entry)"
            >
              @if (!takesPart(entry)) {
                <button
                  type="button"
                  class="button icon"
                  [attr.aria-label]="('AGENDA_DELETE' | translate) + ' ' + entry.name"
                  (click)="delete(entry)"
                >
                  <kit-icon name="remove" />
                </button>
              }
            </li>
          </ng-template>
          <kit-empty
            icon="calendar"
            [heading]="'AGENDA_EMPTY' | translate"
            [text]="'AGENDA_EMPTY_TEXT' | translate"
          >
            <needs-company />
          </kit-empty>
        </phone-list>
      }
      <div class="foot" foot>
        @if (phone.host.state.room?.company) {
          <button type="button" class="button wide" (click)="gotoProgramme(phone.host)">
            <kit-icon name="live" />{{ 'BAR_PROGRAMME' | translate }}
          </button>
        }
        <button type="button" class="button wide" (click)="phone.host.open.open('calendarModal')">
          <kit-icon name="calendar" />{{ 'AGENDA_HOUSE' | translate }}
        </button>
      </div>
    </phone-page>
  `,
  styleUrl: '../lists.css',
  styles: '.past { opacity: 0.72; }',
})
export class CalendarScreenComponent {
  protected readonly gotoProgramme = gotoProgramme;
  protected readonly phone = inject(Phone);
  private readonly texts = inject(TranslationService);
  /**
   * `notedDates` looks the noted dates up in the agenda and prefers what it finds there, so moved
   * hours show. It does so for the last 30 in order of time: of 40 noted, the ten earliest keep
   * the hours they were noted with. Its `failed` and `load` are those of the calendar list, not of
   * that second lookup.
   */
  protected readonly chosen = notedDates(this.phone);
  /**
   * Finds the dates whose `people` contain the user's id, whether the user has noted them or not.
   */
  protected readonly planned = liveList({
    from: documents.agenda(),
    which: { where: [['people', 'array-contains', this.phone.uid]] },
  });
  /**
   * Read as a signal in `isOver`, so `dates` is sorted anew as the clock moves on, without a
   * change in either list.
   */
  private readonly now = clock();
  /**
   * With the time at 12:00 and dates over at 9:00 and 11:00 and still to come at 15:00 and 18:00,
   * the order is 15:00, 18:00, 11:00, 9:00: the next one on top, the longest past at the bottom.
   */
  protected readonly dates = computed(() => {
    const [chosen, planned] = [this.chosen.records(), this.planned.records()];
    // An undefined result means "not known yet" and differs from an empty array. Showing one list
    // early would let rows jump once the other arrives.
    if (!chosen || !planned) return undefined;
    // People note what they take part in, too.
    const all = new Map([...chosen, ...planned].map((entry) => [entry.id, entry]));
    // Both lists may hold the same id. The map keeps one entry for each, and the planned one wins
    // because it is set last: noted A and B with planned B give A and the planned B. Sorting comes
    // after this, since the map keeps the order of insertion and not of time.
    const dates = earliestFirst([...all.values()]);
    // Years of dates that are over would stand before the next one.
    return [
      ...dates.filter((date) => !this.isOver(date)),
      ...dates.filter((date) => this.isOver(date)).reverse(),
    ];
  });

  /**
   * `when` is expected to give the bare time for a date of today, which is how today is
   * recognised: "14:30" equals "14:30" and becomes "Today, 14:30", while another day gives that
   * day followed by the time. Both sides have to be written in the same language and style, or the
   * comparison fails. A missing or zero start gives an empty text.
   */
  protected day(start?: number): string {
    if (!start) return '';
    const language = this.texts.inUse;
    const time = new Date(start).toLocaleTimeString(language, { timeStyle: 'short' });
    const day = when(start, language);
    return day === time ? `${this.texts.instant('PHONE_TODAY')}, ${time}` : `${day}, ${time}`;
  }

  /**
   * Decides whether the remove button is shown. A date planned with the user would stay in the
   * list through `planned` even if its note were deleted. A date without `people` counts as merely
   * noted.
   */
  protected takesPart({ people }: EventOnAppBean): boolean {
    return people?.includes(this.phone.uid) ?? false;
  }

  /**
   * A date without an end, or with zero for it, is over as soon as its start has passed. The
   * template greys such rows, and `dates` moves them down.
   */
  protected isOver({ start, end }: EventOnAppBean): boolean {
    return (end || start) < this.now();
  }

  /**
   * The id of a date is also that of the room where it takes place, so it is compared with the
   * current room first: whoever is there already gets a notice and no journey.
   */
  protected async goto({ id, father }: EventOnAppBean): Promise<void> {
    const { dialogs, text, go, state } = this.phone.host;
    if (id === state.room?.id) {
      await dialogs.ask({ title: text('FAVORITE_ROOM_SCREEN_8'), text: text('FAVORITE_ROOM_SCREEN_9') });
      return;
    }
    const confirmed = await agrees(this.phone.host, {
      title: text('CONTACT_SCREEN_COMPONENT_14'),
      text: text('FAVORITE_ROOM_SCREEN_10'),
    });
    if (!confirmed) return;
    const world = state.event?.id;
    // A date with a `father` is addressed through it, with its own id as the third part; one
    // without is addressed by its own id alone. Both stay within the world of the current event.
    go.link(father ? speakerAddress(world, father, id) : dashboardAddress(world, id));
  }

  protected async delete({ id }: EventOnAppBean): Promise<void> {
    const { text, backend } = this.phone.host;
    const confirmed = await agrees(this.phone.host, {
      title: text('AGENDA_DELETE'),
      text: text('AGENDA_DELETE_TEXT'),
    });
    // Removes the user's note, filed under the id of the date. The agenda's own record stays as it
    // is, for the others.
    if (confirmed) await backend.records.remove(documents.calendar(this.phone.uid).at(id));
  }
}
