import { Component, computed, inject, input, linkedSignal, resource, signal } from '@angular/core';
import { RowComponent } from '../../kit/lists/row.component';
import { LoadingComponent } from '../../kit/states/loading.component';
import { knownAs } from '../../services/known-as';
import { TranslateModule } from '../../texts/translate.module';
import { longList } from '../long-list';
import { MoreBelowComponent } from '../more-below.component';
import { Office } from '../office';
import type { VisitedDay } from './presence';

/** How many came on one day and, unfolded, who. */
@Component({
  selector: 'li[visited-day]',
  imports: [LoadingComponent, MoreBelowComponent, RowComponent, TranslateModule],
  template: `
    <details [open]="unfolded()" (toggle)="unfolded.set(details.open)" #details>
      <summary>
        {{ name() }}
        <b>
          {{ visited().visitors.length }}
          {{ (visited().visitors.length === 1 ? 'PRESENCE_PERSON' : 'PRESENCE_PEOPLE') | translate }}
        </b>
      </summary>
      @if (unfolded()) {
        @if (people.hasValue()) {
          <ul>
            @for (person of people.value(); track person.uid; let at = $index) {
              <li kit-row person [heading]="person.full_name" [picture]="person.profile_picture">
                <output>{{ stay(shown.shown()[at]?.hours ?? 0) }}</output>
              </li>
            }
          </ul>
          @if (shown.hasMore()) {
            <more-below (near)="shown.more()" />
          }
        } @else {
          <kit-loading />
        }
      }
    </details>
  `,
  styleUrl: '../screen.css',
  styles: `
    summary {
      padding: var(--gap-3) var(--gap-2);
      cursor: pointer;
    }

    b {
      float: right;
      font-weight: 600;
      font-variant-numeric: tabular-nums;
    }

    output {
      padding-right: var(--gap-2);
      color: var(--muted);
      font-variant-numeric: tabular-nums;
      white-space: nowrap;
    }
  `,
})
export class VisitedDayComponent {
  readonly visited = input.required<VisitedDay>({ alias: 'visited-day' });
  /** The world that the room belongs to. */
  readonly world = input.required<string>();
  readonly open = input(false);
  protected readonly unfolded = linkedSignal(() => this.open());
  private readonly office = inject(Office);
  protected readonly shown = longList(
    computed(() => this.visited().visitors),
    signal(''),
  );
  protected readonly people = resource({
    params: () => (this.unfolded() ? this.shown.shown().map(({ uid }) => uid) : undefined),
    loader: ({ params: uids }) => knownAs(uids, this.world(), this.office.page),
  });

  protected name(): string {
    const format = new Intl.DateTimeFormat(this.office.language, {
      weekday: 'long',
      day: 'numeric',
      month: 'long',
    });
    return format.format(this.visited().day);
  }

  protected stay(hours: number): string {
    return hours < 1
      ? `${Math.max(1, Math.round(hours * 60))} min`
      : `${hours.toLocaleString(this.office.language, { maximumFractionDigits: 1 })} h`;
  }
}
