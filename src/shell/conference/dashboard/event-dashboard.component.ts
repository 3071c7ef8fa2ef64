import { Component, computed, effect, inject, linkedSignal } from '@angular/core';
import { documents } from '../../../catalogue';
import type { EventOnAppBean } from '../../../model/agenda';
import { cssUrl, safeUrl } from '../../../model/safe-url';
import type { Host } from '../../host/core/host';
import { screenWithoutWorld } from '../../host/core/world-screen';
import { WorldScreenComponent } from '../../host/screen/world-screen.component';
import { copyAddress } from '../../host/toolbar/actions';
import { openContacts } from '../../services/open-contacts';
import { WorldBarComponent } from '../../host/toolbar/world-bar.component';
import { IconComponent } from '../../kit/icon/icon.component';
import { EmptyComponent } from '../../kit/states/empty.component';
import { LoadingComponent } from '../../kit/states/loading.component';
import { dashboardAddress, readAddress, roomAddress, speakerAddress } from '../../services/address';
import { Page } from '../../services/page';
import { TranslateModule } from '../../texts/translate.module';
import { TranslationService } from '../../texts/translation.service';
import { activitiesAt, addToCalendar, hoursOf } from '../base/agenda';
import { longToDate } from '../../services/date-text';
import { AskAllComponent } from '../base/ask-all.component';
import { clock } from '../base/clock';
import { checkCookie } from '../base/cookies';
import { liveRecord } from '../base/live-record';
import { photoOf } from '../base/photo';
import '../conference.texts';
import { ActivityCardComponent } from './activity-card.component';
import { activitiesOf } from './activities';
import { CarouselComponent } from './carousel.component';

/** One event of a company's agenda: what is on now, what comes, and what has been. */
@Component({
  selector: 'eventdashboard',
  imports: [
    ActivityCardComponent,
    AskAllComponent,
    CarouselComponent,
    EmptyComponent,
    IconComponent,
    LoadingComponent,
    TranslateModule,
    WorldBarComponent,
    WorldScreenComponent,
  ],
  templateUrl: './event-dashboard.component.html',
  styleUrls: ['../base/page.css', './event-dashboard.component.css'],
})
export class EventDashboardComponent {
  protected readonly page = inject(Page);
  protected readonly dashboard = screenWithoutWorld('dashboard');
  protected readonly openContacts = openContacts;
  protected readonly safeUrl = safeUrl;
  protected readonly cssUrl = cssUrl;
  protected readonly photoOf = photoOf;
  private readonly texts = inject(TranslationService);
  private readonly address = readAddress(new URLSearchParams(location.search));
  private readonly now = clock();
  /** The event of the agenda: null where there is none. */
  protected readonly event = liveRecord<EventOnAppBean>(() => documents.agenda().at(this.address.evt));
  private readonly all = activitiesOf(this.address.evt);
  protected readonly isLoaded = computed(() => this.event() !== undefined && this.all() !== undefined);
  protected readonly when = computed(() => hoursOf(this.event()!, this.texts.inUse, this.now()));
  protected readonly lists = computed(() => {
    const { current, next, old } = activitiesAt(this.now(), this.all() ?? []);
    return [
      { id: 'Palestra', heading: 'AGENDA_NOW', activities: current, isOn: true, isOver: false },
      { id: 'Proxima', heading: 'AGENDA_NEXT', activities: next, isOn: false, isOver: false },
      { id: 'Multi', heading: 'AGENDA_OLD', activities: old, isOn: false, isOver: true },
    ] as const;
  });
  /** The room that the page belongs to, as it was when the page was opened. */
  protected readonly room = linkedSignal<EventOnAppBean | null | undefined, string>({
    source: this.event,
    computation: (event, before) => before?.value || event?.rooms?.[0]?.id || '',
  });

  constructor() {
    checkCookie(this.page);
    effect(() => {
      const event = this.event();
      if (!event) return;
      this.page.state.dashboardEvent = { ...event };
      document.title = event.name;
    });
  }

  protected readonly getLink = (host: Pick<Host, 'dialogs' | 'state' | 'text'>): Promise<void> =>
    copyAddress(host, dashboardAddress(host.state.event?.id, this.address.evt), 'EVENT_LINK_COPIED');

  /** Back into the room from which the event is run. */
  protected readonly leave = ({ go, state }: Host): void =>
    go.link(state.room ? roomAddress(state.event?.id, state.room.id) : '/');

  protected gotoActivity({ id }: EventOnAppBean): void {
    const { go, state } = this.page;
    go.link(speakerAddress(state.event?.id ?? this.address.event, this.address.evt, id));
  }

  protected addToCalendar(activity: EventOnAppBean): void {
    void addToCalendar({ ...activity, startDate: longToDate(activity.start) }, this.page);
  }

  /** Everybody who takes part in the event, on the phone. */
  protected gotoLove(): void {
    void this.page.open.open('cellphoneModal', { cellScreen: 'userOnEvent' });
  }
}
