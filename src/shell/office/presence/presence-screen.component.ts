/*
 * Shows who spent how many hours in a room, for the team or for visitors. The room comes from the
 * address, the company or the list of rooms; an effect has RoomPresence follow it, and everything
 * on display is computed from the report's days. Tab 1 covers the chosen range of days and tab 2
 * the days from daysOfMonth. graph() holds the days, the lines and the ranking together, so chart
 * and list agree.
 */
import {
  Component,
  computed,
  DestroyRef,
  effect,
  inject,
  linkedSignal,
  signal,
  untracked,
} from '@angular/core';
import { worldOf } from '../../../model/rights';
import { timeNow } from '../../../model/time-now';
import { SelectComponent } from '../../kit/forms/select.component';
import { RowComponent } from '../../kit/lists/row.component';
import { EmptyComponent } from '../../kit/states/empty.component';
import { LoadingComponent } from '../../kit/states/loading.component';
import { TabsComponent } from '../../kit/tabs/tabs.component';
import { TranslateModule } from '../../texts/translate.module';
import { DateFieldComponent } from '../date-field.component';
import { dayText, readDay } from '../../services/date-text';
import { longList } from '../../kit/lists/long-list';
import { MoreBelowComponent } from '../../kit/lists/more-below.component';
import { Office } from '../office';
import { TABS, Way } from '../way';
import { ChartComponent, COLOURS, type ChartOptions } from './chart.component';
import {
  daysFrom,
  daysOfMonth,
  onlyVisited,
  thisMonth,
  visitedDays,
  visitorsGraph,
  workersGraph,
} from './presence';
import './presence.texts';
import { RoomPresence } from './room-presence';
import { VisitedDayComponent } from './visited-day.component';

/** Who was in a room for how long: the company's people on the days that one chooses, and its visitors. */
@Component({
  selector: 'presence-screen',
  imports: [
    ChartComponent,
    DateFieldComponent,
    EmptyComponent,
    LoadingComponent,
    MoreBelowComponent,
    RowComponent,
    SelectComponent,
    TabsComponent,
    TranslateModule,
    VisitedDayComponent,
  ],
  templateUrl: './presence-screen.component.html',
  styleUrl: '../screen.css',
  styles: `
    .who {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--gap-4);
      padding-top: var(--gap-4);
    }

    .head kit-select {
      flex: 0 1 20rem;
    }

    output {
      font-variant-numeric: tabular-nums;
      white-space: nowrap;
    }

    /* The person's line in the chart. */
    output::before {
      content: '';
      display: inline-block;
      width: 1.25rem;
      height: 3px;
      margin-right: var(--gap-2);
      border-radius: 2px;
      background: var(--line-colour, #9aa6cc);
      vertical-align: middle;
    }
  `,
})
export class PresenceScreenComponent {
  protected readonly office = inject(Office);
  protected readonly colours = COLOURS;
  /**
   * The range that is in force. It has to be declared before start and end, whose initial texts
   * are read from it.
   */
  protected readonly range = signal(thisMonth(timeNow()));
  protected readonly start = signal(dayText(this.range().start));
  protected readonly end = signal(dayText(this.range().end));
  /**
   * An absent key means that the field is fine.
   */
  protected readonly fault = signal<{ start?: string; end?: string }>({});
  protected readonly report = inject(RoomPresence);
  private readonly way = inject(Way);
  private readonly isOnlyVisited = computed(() =>
    onlyVisited(this.report.days() ?? {}, this.office.workerById(), daysOfMonth(timeNow())),
  );
  /** Begins with the visitors where nobody else has been this month. */
  protected readonly graphtab = linkedSignal<boolean, '1' | '2'>({
    source: this.isOnlyVisited,
    // Runs again when the source flips between true and false, and then replaces a tab that was
    // picked by hand. New report data that leaves the boolean unchanged keeps the pick.
    computation: (only) => (only ? '2' : '1'),
  });
  protected readonly room = computed(() => {
    // The address comes first, then the company's own room. An id that isn't in the list falls
    // back to the first room, and an empty list gives undefined.
    const rooms = this.office.rooms() ?? [];
    const wanted = this.way.open() || this.office.company()?.room;
    return rooms.find(({ id }) => id === wanted) ?? rooms[0];
  });
  /** Until the company's rooms are known, the one in the address counts. */
  private readonly roomId = computed(() => (this.office.rooms() ? this.room()?.id : this.way.open()));
  private readonly graph = computed(() => {
    const people = this.office.workerById();
    const presence = this.report.days() ?? {};
    if (this.graphtab() === '2') {
      const days = daysOfMonth(timeNow());
      const name = this.office.page.text('PRESENCE_VISITOR');
      // Visitors all get the same translated name in the chart, and the ranking stays empty on
      // this tab.
      const series = visitorsGraph(presence, people, days).map((one) => ({ ...one, name }));
      return { days, series, ranking: [] };
    }
    const days = daysFrom(this.range().start, this.range().end);
    const { series, ranking } = workersGraph(presence, people, days);
    // Maps each uid to its place in the ranking. The chart gives out colours by position, so
    // sorting the lines this way keeps them in step with the list. Every uid in series must be in
    // ranking too, or the comparison yields NaN.
    const place = new Map(ranking.map(({ uid }, at) => [uid, at]));
    // Those who were there most have the colours.
    return {
      days,
      ranking,
      series: series.sort((one, other) => place.get(one.uid)! - place.get(other.uid)!),
    };
  });
  protected readonly graphUsers = computed(() => this.graph().ranking);
  protected readonly ranking = longList(this.graphUsers, this.graphtab);
  /**
   * Computed for the visitors' tab alone; visitedDays gets no range, so the dates chosen for the
   * team don't limit it.
   */
  protected readonly visits = longList(
    computed(() =>
      this.graphtab() === '2' ? visitedDays(this.report.days() ?? {}, this.office.workerById()) : [],
    ),
    computed(() => this.roomId() ?? ''),
  );
  protected readonly world = computed(() => worldOf(this.room()));
  protected readonly options = computed<ChartOptions>(() => {
    const { text } = this.office.page;
    const { days, series } = this.graph();
    const titles = {
      title: text('PRESENCE_TITLE'),
      xTitle: text('PRESENCE_DAYS'),
      yTitle: text('PRESENCE_HOURS'),
    };
    return { ...titles, days, series };
  });

  constructor() {
    // On its way while the report is.
    void import('uplot');
    effect(() => {
      const id = this.roomId();
      // Untracked, so that signals read inside follow() don't make the effect run again; a change
      // of roomId does.
      if (id) untracked(() => this.report.follow(id));
    });
    // Ends what follow() began when the screen goes away.
    inject(DestroyRef).onDestroy(() => this.report.leave());
  }

  protected rooms() {
    // A room without a name is listed by its id.
    return (this.office.rooms() ?? []).map(({ id, roomName }) => ({ value: id, label: roomName || id }));
  }

  protected tabs() {
    const { text } = this.office.page;
    return [
      { id: '1', label: text('PRESENCE_WORKERS') },
      { id: '2', label: text('PRESENCE_VISITORS') },
    ] as const;
  }

  protected choose(open: string): void {
    // Keeps no copy of the choice: room() reads it back from the way, and the effect above reacts.
    this.way.setTab(TABS.presence, { open });
  }

  /** The days that are shown, in words. */
  protected shown(): string {
    const { days } = this.graph();
    const format = new Intl.DateTimeFormat(this.office.language, { dateStyle: 'long' });
    // Names the last day that is drawn, not the end that was typed: from 1/03 until 1/04 reads as
    // 1 to 31 March. Without days formatRange would throw, hence the empty text.
    return days.length ? format.formatRange(days[0]!, days.at(-1)!) : '';
  }

  protected hours(value: number): string {
    return `${value.toLocaleString(this.office.language, { maximumFractionDigits: 1 })} h`;
  }

  protected updateDates(): void {
    const { text } = this.office.page;
    // An unreadable date comes back as NaN, which is tested first. Comparisons with NaN are false,
    // so a wrong start doesn't also blame the end.
    const [start, end] = [readDay(this.start()), readDay(this.end())];
    const wrong = text('DATE_WRONG');
    // The end day itself is left out of the range, so an end equal to the start would show no days
    // and counts as a fault as well.
    this.fault.set({
      ...(Number.isNaN(start) && { start: wrong }),
      ...(Number.isNaN(end) ? { end: wrong } : end <= start && { end: text('DATE_BEFORE') }),
    });
    // While either field is at fault, the last good range stays in force and the chart doesn't
    // change.
    if (!this.fault().start && !this.fault().end) this.range.set({ start, end });
  }
}
