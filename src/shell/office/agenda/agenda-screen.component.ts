import { Component, computed, inject } from '@angular/core';
import { RouterLink } from '@angular/router';
import type { EventOnAppBean } from '../../../model/agenda';
import { safeUrl } from '../../../model/safe-url';
import { IconComponent } from '../../kit/icon/icon.component';
import { EmptyComponent } from '../../kit/states/empty.component';
import { LoadingComponent } from '../../kit/states/loading.component';
import type { TextKey } from '../../texts/keys';
import { TranslateModule } from '../../texts/translate.module';
import { Office } from '../office';
import { TABS, Way } from '../way';
import { period } from './period';
import './agenda.texts';
import { CompanyEvents, NEW } from './company-events';

/** The company's events: what is going on, what comes, and what has been. */
@Component({
  selector: 'agenda-screen',
  imports: [EmptyComponent, IconComponent, LoadingComponent, RouterLink, TranslateModule],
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
      @if (!events.length) {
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
  protected readonly parts = computed(() => {
    const now = Date.now();
    const events = this.agenda.events() ?? [];
    const parts: { heading: TextKey; events: EventOnAppBean[] }[] = [
      { heading: 'EVENTS_NOW', events: events.filter(({ start, end }) => start <= now && end >= now) },
      { heading: 'EVENTS_COMING', events: events.filter(({ start }) => start > now) },
      {
        heading: 'EVENTS_PAST',
        events: events.filter(({ start, end }) => start <= now && end < now).reverse(),
      },
    ];
    return parts.filter((part) => part.events.length);
  });
}
