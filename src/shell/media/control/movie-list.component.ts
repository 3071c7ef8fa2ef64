/*
 * Turns the documents of the room's videos into rows to pick from. The room is read once, while
 * the component is built, so it must be set in the app data by then. Until there are records the
 * template shows the loading state, with its fault and retry; an empty list is still truthy and
 * gets the "never" row. Picking a row only emits its address, and the parent decides what to do
 * with it.
 */
import { Component, inject, output } from '@angular/core';
import { documents } from '../../../catalogue';
import { AppDataService } from '../../services/app-data.service';
import { momentText } from '../../services/date-text';
import { liveList } from '../../services/live-list';
import { RowComponent } from '../../kit/lists/row.component';
import { LoadingComponent } from '../../kit/states/loading.component';
import { TranslateModule } from '../../texts/translate.module';
import { TranslationService } from '../../texts/translation.service';
import './room-control.texts';

/** The videos that have been shown in the room, and when. */
@Component({
  selector: 'movie-list-modal',
  imports: [LoadingComponent, RowComponent, TranslateModule],
  template: `
    @if (list(); as videos) {
      <ul>
        @for (shown of videos; track shown.date) {
          <li
            kit-row
            icon="video"
            [heading]="shown.video || ('CONTROL_FILM_NONE' | translate)"
            [detail]="shown.data"
            (chosen)="chosen.emit(shown.video)"
          ></li>
        } @empty {
          <li class="none">{{ 'CONTROL_FILM_NEVER' | translate }}</li>
        }
      </ul>
    } @else {
      <kit-loading [fault]="videos.failed()" (retry)="videos.load()" />
    }
  `,
  styles: `
    ul {
      max-height: 14rem;
      margin: 0;
      padding: 0;
      overflow-y: auto;
      list-style: none;
    }

    .none {
      color: var(--muted);
    }
  `,
})
export class MovieListModal {
  /** The user would like to show it again. */
  readonly chosen = output<string>();
  private readonly state = inject(AppDataService);
  private readonly texts = inject(TranslationService);
  /**
   * Built from `state` and so declared after it. `data` holds the readable moment next to the
   * untouched `date`, because the template tracks its rows by `date`.
   */
  protected readonly videos = liveList(documents.roomVideos(this.state.room!.id), (found) =>
    found.map((shown) => ({ ...shown, data: momentText(shown.date, this.texts.inUse) })),
  );
  /**
   * Falsy until records are there, which is what keeps the loading branch on screen.
   */
  protected readonly list = this.videos.records;
}
