import { Component } from '@angular/core';
import { PLAZA_ADDRESS } from '../../../model/platform';
import { RowComponent } from '../../kit/lists/row.component';
import { ModalComponent } from '../../kit/modal/modal.component';
import type { TextKey } from '../../texts/keys';
import { TranslateModule } from '../../texts/translate.module';
import '../screens.texts';

interface HouseDate {
  date: string;
  text: TextKey;
  link: string;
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
            [detail]="entry.date"
            (chosen)="clickItem(entry)"
          ></li>
        }
      </ul>
    </kit-modal>
  `,
  styles: 'ul { margin: 0; list-style: none; }',
})
export class CalendarModalComponent {
  protected readonly list: readonly HouseDate[] = [
    {
      date: '31/12/2026 22:00',
      text: 'AGENDA_HOUSE_FIRST',
      link: PLAZA_ADDRESS,
    },
  ];

  protected clickItem({ link }: HouseDate): void {
    location.assign(link);
  }
}
