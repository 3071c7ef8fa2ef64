/*
 * Shows one day's visitors behind a fold and looks up who they are only once it is unfolded.
 * Toggling the fold sets a signal on which the params of a resource depend; its loader asks for
 * the people behind the uids that the long list has reached, and joins their hours to them. When
 * the end of the rows comes near, the list grows and a longer read begins, while the rows that are
 * already there stay in place.
 */
import { Component, computed, inject, input, linkedSignal, resource, signal } from '@angular/core';
import type { AgendaPerson } from '../../../model/agenda';
import { RowComponent } from '../../kit/lists/row.component';
import { LoadingComponent } from '../../kit/states/loading.component';
import { yearOf } from '../../services/date-text';
import { knownAs } from '../../services/known-as';
import { TranslateModule } from '../../texts/translate.module';
import { longList } from '../../kit/lists/long-list';
import { MoreBelowComponent } from '../../kit/lists/more-below.component';
import { Office } from '../office';
import type { VisitedDay } from './presence';

/**
 * Undefined until a first read has ended, which the template shows as loading.
 */
type Visitors = readonly (AgendaPerson & { hours: number })[] | undefined;

/** How many came on one day and, unfolded, who. */
@Component({
  selector: 'li[visited-day]',
  imports: [LoadingComponent, MoreBelowComponent, RowComponent, TranslateModule],
  template: `
    <details [open]="unfolded()" (toggle)="unfolded.set(details.open)" #details>
      <summary>
        {{ name() }}
        <b>
          {{ visited().visitors.length | counted }}
          {{ (visited().visitors.length === 1 ? 'PRESENCE_PERSON' : 'PRESENCE_PEOPLE') | translate }}
        </b>
      </summary>
      @if (unfolded()) {
        @if (people(); as people) {
          <ul>
            @for (person of people; track person.uid) {
              <li kit-row person [heading]="person.full_name" [picture]="person.profile_picture">
                <output aria-live="off">{{ stay(person.hours) }}</output>
              </li>
            }
          </ul>
          @if (shown.hasMore()) {
            <more-below (near)="more()" />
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
  /**
   * Starts with the input's value and takes it again whenever the input changes. In between,
   * opening or closing the fold by hand writes here and leaves the input alone.
   */
  protected readonly unfolded = linkedSignal(() => this.open());
  private readonly office = inject(Office);
  /**
   * The second argument is the search text in lists that have a search field. Here there is none,
   * so it gets a signal to which this component never writes.
   */
  protected readonly shown = longList(
    computed(() => this.visited().visitors),
    signal(''),
  );
  private readonly read = resource({
    // While the params are undefined, Angular leaves the resource idle: a folded day costs no
    // lookup.
    params: () => (this.unfolded() ? this.shown.shown() : undefined),
    // Hours are joined by position, so knownAs has to answer with one person for each uid, in the
    // order in which they were asked for.
    loader: async ({ params: visitors }) => {
      const uids = visitors.map(({ uid }) => uid);
      const people = await knownAs(uids, this.world(), this.office.page);
      return people.map((person, at) => ({ ...person, hours: visitors[at]!.hours }));
    },
  });
  /** Those who have come stay while more of them do. */
  protected readonly people = linkedSignal<Visitors, Visitors>({
    source: () => (this.read.hasValue() ? this.read.value() : undefined),
    // A read for more rows has no value until it ends, so the former value is kept. With ten rows
    // there and twenty asked for, the ten stay until the twenty replace them.
    computation: (now, before) => now ?? before?.value,
  });

  /** Until these are there, their end seems near. */
  protected more(): void {
    // Growing the list changes the params, which would start the read over before its rows had
    // come.
    if (!this.read.isLoading()) this.shown.more();
  }

  protected name(): string {
    const { day } = this.visited();
    return new Date(day).toLocaleDateString(this.office.language, {
      ...{ weekday: 'long', day: 'numeric', month: 'long' },
      ...yearOf(day),
    });
  }

  /**
   * Below one hour the stay is told in whole minutes, and at least one: 0.5 gives "30 min", 0.004
   * rounds to 0 and becomes "1 min". From one hour on there is at most one decimal, written as the
   * office's language does: 2.04 gives "2 h".
   */
  protected stay(hours: number): string {
    return hours < 1
      ? `${Math.max(1, Math.round(hours * 60))} min`
      : `${hours.toLocaleString(this.office.language, { maximumFractionDigits: 1 })} h`;
  }
}
