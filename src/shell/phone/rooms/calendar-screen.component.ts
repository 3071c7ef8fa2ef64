import { Component, inject } from '@angular/core';
import { documents } from '../../../catalogue';
import type { EventOnAppBean } from '../../../model/agenda';
import { agrees } from '../../services/agree';
import { IconComponent } from '../../kit/icon/icon.component';
import { RowComponent } from '../../kit/lists/row.component';
import { EmptyComponent } from '../../kit/states/empty.component';
import { TranslateModule } from '../../texts/translate.module';
import { TranslationService } from '../../texts/translation.service';
import { NeedsAccountComponent } from '../needs-account.component';
import { PhoneListComponent, RowOfDirective } from '../list/list.component';
import { liveList } from '../../services/live-list';
import { PhonePageComponent } from '../page.component';
import { Phone } from '../phone.service';
import { when } from '../when';

/** What the user wants to be at. */
@Component({
  selector: 'calendar-screen',
  imports: [
    EmptyComponent,
    IconComponent,
    NeedsAccountComponent,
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
        <phone-list [failed]="list.failed()" (retry)="list.load()">
          <ng-template [rowOf]="list.records()" let-entry>
            <li
              kit-row
              icon="calendar"
              [heading]="entry.name"
              [detail]="day(entry.start)"
              [picture]="entry.icon"
              [class.past]="isOver(entry)"
              (chosen)="goto(entry)"
            >
              <button
                type="button"
                class="button icon"
                [attr.aria-label]="('AGENDA_DELETE' | translate) + ' ' + entry.name"
                (click)="delete(entry)"
              >
                <kit-icon name="remove" />
              </button>
            </li>
          </ng-template>
          <kit-empty
            icon="calendar"
            [heading]="'AGENDA_EMPTY' | translate"
            [text]="'AGENDA_EMPTY_TEXT' | translate"
          />
        </phone-list>
      }
      <div class="foot" foot>
        <button type="button" class="button wide" (click)="phone.host.open.open('calendarModal')">
          <kit-icon name="calendar" />{{ 'AGENDA_HOUSE' | translate }}
        </button>
      </div>
    </phone-page>
  `,
  styleUrl: '../lists.css',
  styles: '.past { opacity: 0.55; }',
})
export class CalendarScreenComponent {
  protected readonly phone = inject(Phone);
  private readonly texts = inject(TranslationService);
  protected readonly list = liveList(documents.calendar(this.phone.uid), (entries) =>
    entries.sort((one, other) => one.start - other.start),
  );

  protected day(start?: number): string {
    if (!start) return '';
    const language = this.texts.inUse;
    const time = new Date(start).toLocaleTimeString(language, { timeStyle: 'short' });
    const day = when(start, language);
    return day === time ? `${this.texts.instant('PHONE_TODAY')}, ${time}` : `${day}, ${time}`;
  }

  protected isOver({ start, end }: EventOnAppBean): boolean {
    return (end || start) < Date.now();
  }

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
    const query = new URLSearchParams({ evt: father ?? id, speaker: id });
    go.link(`/speakerroom/${encodeURIComponent(String(state.event?.id))}?${query}`);
  }

  protected async delete({ id }: EventOnAppBean): Promise<void> {
    const { text, backend } = this.phone.host;
    const confirmed = await agrees(this.phone.host, {
      title: text('AGENDA_DELETE'),
      text: text('AGENDA_DELETE_TEXT'),
    });
    if (confirmed) await backend.records.remove(documents.calendar(this.phone.uid).at(id));
  }
}
