/*
 * Lists the platform's own dates in a modal and leads to the place of the one chosen. The start is
 * worked out from the current time when the component is created, and shown in the language in
 * use.
 */
import { Component, inject } from '@angular/core';
import { PLAZA_ADDRESS } from '../../../model/platform';
import { timeNow } from '../../../model/time-now';
import { RowComponent } from '../../kit/lists/row.component';
import { ModalComponent } from '../../kit/modal/modal.component';
import type { TextKey } from '../../texts/keys';
import { momentText } from '../../services/date-text';
import { TranslateModule } from '../../texts/translate.module';
import { TranslationService } from '../../texts/translation.service';
import '../screens.texts';

/**
 * Twelve hours in milliseconds: how long a date is still offered after its start.
 */
const NIGHT = 12 * 60 * 60_000;

/**
 * `start` is in milliseconds since the epoch. `link` is also the key by which the template tracks
 * the rows, so two entries need different ones.
 */
interface HouseDate {
  start: number;
  text: TextKey;
  link: string;
}

/** At ten by the clocks of the platform's home, and the next one once the night is over. */
function nextNewYearsEve(now: number): number {
  // Day 32 of December rolls over, so this is 1 January of the following year, 01:00 UTC, which is
  // 22:00 on 31 December three hours behind UTC.
  const eveIn = (year: number) => Date.UTC(year, 11, 32, 1);
  // Starts a year back, since by UTC the eve falls into the new year. On 1 January at 05:00 UTC
  // the eve begun at 01:00 is still chosen, as it lasts until 13:00; at 14:00 the next one is. The
  // second candidate lies after the current UTC year, so `find` has a result.
  const year = new Date(now).getUTCFullYear() - 1;
  return [year, year + 1].map(eveIn).find((eve) => eve + NIGHT > now)!;
}

/** The platform's own dates: few, and the same for everybody. Each leads to where it takes place. */
@Component({
  selector: 'calendar-modal',
  imports: [ModalComponent, RowComponent, TranslateModule],
  template: `
    <kit-modal id="calendarModal" width="24rem" [heading]="'AGENDA_HOUSE' | translate">
      <ul class="sheet-body">
        @for (entry of list; track entry.link) {
          <li
            kit-row
            icon="calendar"
            [heading]="entry.text | translate"
            [detail]="momentText(entry.start, texts.inUse)"
            (chosen)="clickItem(entry)"
          ></li>
        }
      </ul>
    </kit-modal>
  `,
  styles: 'ul { margin: 0; list-style: none; }',
})
export class CalendarModalComponent {
  protected readonly momentText = momentText;
  protected readonly texts = inject(TranslationService);
  /**
   * Worked out once per component: a modal left open past the end of the night keeps the old date.
   */
  protected readonly list: readonly HouseDate[] = [
    {
      start: nextNewYearsEve(timeNow()),
      text: 'AGENDA_HOUSE_FIRST',
      link: PLAZA_ADDRESS,
    },
  ];

  protected clickItem({ link }: HouseDate): void {
    // Leaves the page for the address; the browser's back button returns here.
    location.assign(link);
  }
}
