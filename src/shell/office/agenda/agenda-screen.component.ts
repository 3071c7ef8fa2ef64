/*
 * Lists the company's events under the headings now, coming and past, with a search once there are
 * more than a few. CompanyEvents delivers the events; found filters them by the search, gives each
 * a heading and puts them in screen order. longList hands out that sequence bit by bit, and parts
 * gathers what is shown so far back under its headings. Opening or adding an event only changes
 * the query parameters of the address.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { RouterLink } from '@angular/router';
import type { EventOnAppBean } from '../../../model/agenda';
import { safeUrl } from '../../../model/safe-url';
import { SearchComponent } from '../../kit/forms/search.component';
import { IconComponent } from '../../kit/icon/icon.component';
import { longList, named } from '../../kit/lists/long-list';
import { MoreBelowComponent } from '../../kit/lists/more-below.component';
import { EmptyComponent } from '../../kit/states/empty.component';
import { LoadingComponent } from '../../kit/states/loading.component';
import { clock } from '../../services/clock';
import type { TextKey } from '../../texts/keys';
import { TranslateModule } from '../../texts/translate.module';
import { Office } from '../office';
import { TABS, Way } from '../way';
import { period } from './period';
import './agenda.texts';
import { CompanyEvents, NEW } from './company-events';

/** Fewer one sees at a glance. */
const FEW = 6;
/** In their order on the screen. */
const PARTS = ['EVENTS_NOW', 'EVENTS_COMING', 'EVENTS_PAST'] as const satisfies TextKey[];

/** The company's events: what is going on, what comes, and what has been. */
@Component({
  selector: 'agenda-screen',
  imports: [
    EmptyComponent,
    IconComponent,
    LoadingComponent,
    MoreBelowComponent,
    RouterLink,
    SearchComponent,
    TranslateModule,
  ],
  template: `
    <div class="head">
      <h2>{{ 'OFFICE_AGENDA' | translate }}</h2>
      @if (office.canEdit) {
        <a
          class="button main"
          routerLink="."
          queryParamsHandling="merge"
          [queryParams]="way.query(tabs.agenda, { open: isNew })"
        >
          <kit-icon name="add" />{{ 'EVENT_ADD' | translate }}
        </a>
      }
    </div>
    @if (agenda.events(); as events) {
      @if (events.length > few) {
        <kit-search [(text)]="search" />
      }
      @for (part of parts(); track part.heading) {
        <section class="part">
          <h3>{{ part.heading | translate }}</h3>
          <ul>
            @for (event of part.events; track event.id) {
              <li>
                <a
                  routerLink="."
                  queryParamsHandling="merge"
                  [queryParams]="way.query(tabs.agenda, { open: event.id })"
                  [style.--event]="event.color"
                >
                  @if (address(event.icon); as icon) {
                    <img [src]="icon" alt="" />
                  }
                  <span>
                    <b>{{ event.name || event.id }}</b>
                    <small>{{ period(event, office.language) }}</small>
                  </span>
                </a>
              </li>
            }
          </ul>
        </section>
      }
      @if (list.hasMore()) {
        <more-below (near)="list.more()" />
      } @else if (events.length && !parts().length) {
        <kit-empty icon="search" [heading]="'KIT_NOT_FOUND' | translate" />
      } @else if (!events.length) {
        <kit-empty
          icon="calendar"
          [heading]="'EVENTS_EMPTY' | translate"
          [text]="'EVENTS_EMPTY_TEXT' | translate"
        />
      }
    } @else {
      <kit-loading [fault]="agenda.failed()" (retry)="agenda.load()" />
    }
  `,
  styleUrls: ['../screen.css', './agenda-screen.component.css'],
})
export class AgendaScreenComponent {
  protected readonly office = inject(Office);
  protected readonly agenda = inject(CompanyEvents);
  protected readonly way = inject(Way);
  protected readonly tabs = TABS;
  protected readonly isNew = NEW;
  protected readonly address = safeUrl;
  protected readonly period = period;
  /**
   * The template compares with >, so six events come without a search field and the seventh brings
   * it.
   */
  protected readonly few = FEW;
  protected readonly search = signal('');
  private readonly now = clock();
  private readonly found = computed(() => {
    // Read once, so that all events are judged by the same moment. As it is a signal, events move
    // to another heading when the clock goes on.
    const now = this.now();
    // Both ends of an event belong to it. With now at 100, an event from 100 to 200 and one from
    // 50 to 100 are going on, one starting at 101 is coming, and one that ended at 99 is past.
    const partOf = ({ start, end }: EventOnAppBean): TextKey =>
      start > now ? 'EVENTS_COMING' : end >= now ? 'EVENTS_NOW' : 'EVENTS_PAST';
    // Searches the same words that the link shows: the name, or the id where the name is empty.
    // Until the events have been loaded, the list is empty.
    const events = named(this.agenda.events() ?? [], ({ name, id }) => name || id, this.search());
    const placed = events.map((event) => ({ event, heading: partOf(event) }));
    // The order has to be settled before longList cuts the sequence: so more events are added at
    // the lower end and do not push in above what is already being read. Only the past runs
    // backwards, and reverse may work in place because filter has made a new array.
    return PARTS.flatMap((part) => {
      const all = placed.filter(({ heading }) => heading === part);
      return part === 'EVENTS_PAST' ? all.reverse() : all;
    });
  });
  protected readonly list = longList(this.found, this.search);
  protected readonly parts = computed(() =>
    PARTS.flatMap((heading) => {
      // Picks the events of this heading and unwraps them in one go, since flatMap drops an empty
      // array.
      const events = this.list.shown().flatMap((one) => (one.heading === heading ? one.event : []));
      // A heading without events is left out. The template relies on that: events but no parts
      // means that the search found nothing.
      return events.length ? { heading, events } : [];
    }),
  );
}
