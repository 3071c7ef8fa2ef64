/*
 * Holds what the page of one event needs: its data, sorted into three lists, and the actions of
 * its buttons. The data comes from one agenda object, which also supplies the addresses, so the
 * methods here mostly pass a link, a dialog or a calendar entry on to the page or host.
 */
import { Component, computed } from '@angular/core';
import type { EventOnAppBean } from '../../../model/agenda';
import { safeUrl } from '../../../model/safe-url';
import type { Host } from '../../host/core/host';
import { screenWithoutWorld } from '../../host/core/world-screen';
import { WorldScreenComponent } from '../../host/screen/world-screen.component';
import { copyAddress } from '../../host/toolbar/actions';
import { WorldBarComponent } from '../../host/toolbar/world-bar.component';
import { IconComponent } from '../../kit/icon/icon.component';
import { EmptyComponent } from '../../kit/states/empty.component';
import { LoadingComponent } from '../../kit/states/loading.component';
import { longToDate } from '../../services/date-text';
import { TranslateModule } from '../../texts/translate.module';
import { AccountComponent } from '../base/account.component';
import { addToCalendar } from '../base/agenda';
import { agendaPage } from '../base/agenda-page';
import { AskAllComponent } from '../base/ask-all.component';
import '../conference.texts';
import { ActivityCardComponent } from './activity-card.component';
import { CarouselComponent } from './carousel.component';

/** One event of a company's agenda: what is on now, what comes, and what has been. */
@Component({
  selector: 'eventdashboard',
  imports: [
    AccountComponent,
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
  /**
   * Has to stay above page and event, since fields are set up in the order in which they are
   * written and those two read it.
   */
  protected readonly agenda = agendaPage('event');
  protected readonly page = this.agenda.page;
  protected readonly event = this.agenda.event;
  protected readonly dashboard = screenWithoutWorld('dashboard');
  /**
   * A template reaches only members of its class, so the imported function is made one.
   */
  protected readonly safeUrl = safeUrl;
  /**
   * A null event counts as loaded at once, without waiting for activities; an undefined one
   * doesn't. With an event, its activities must be there as well. The result may be the activities
   * themselves and not true, so it is good for a truth test only.
   */
  protected readonly isLoaded = computed(
    () => this.event() === null || (this.event() && this.agenda.activities()),
  );
  /**
   * Gives three entries in a fixed order, even before anything is read: a missing group becomes an
   * empty list. The ids are the values that the carousel accepts as its family, and "as const"
   * keeps them that narrow instead of widening them to string. The flags have the names and
   * meaning of the card's inputs.
   */
  protected readonly lists = computed(() => {
    const { current = [], next = [], old = [] } = this.agenda.activities() ?? {};
    return [
      { id: 'Palestra', heading: 'AGENDA_NOW', activities: current, isOn: true, isOver: false },
      { id: 'Proxima', heading: 'AGENDA_NEXT', activities: next, isOn: false, isOver: false },
      { id: 'Multi', heading: 'AGENDA_OLD', activities: old, isOn: false, isOver: true },
    ] as const;
  });

  /**
   * A function in a field keeps its "this" when it is handed over as a value, as does leave below.
   * The address is asked for on each call, so it isn't fixed when the page is built.
   */
  protected readonly getLink = (host: Pick<Host, 'dialogs' | 'state' | 'text'>): Promise<void> =>
    copyAddress(host, this.agenda.eventAddress(), 'EVENT_LINK_COPIED');

  protected readonly leave = ({ go }: Host): void => go.link(this.agenda.origin);

  protected gotoActivity({ id }: EventOnAppBean): void {
    this.page.go.link(this.agenda.activityAddress(id));
  }

  protected addToCalendar(activity: EventOnAppBean): void {
    // The bare name is the imported function, not this method, so it doesn't call itself. The
    // start is added as a date on a copy, which leaves the activity in the list as it was.
    void addToCalendar({ ...activity, startDate: longToDate(activity.start) }, this.page);
  }

  /** Everybody who takes part in the event, on the phone. */
  protected gotoLove(): void {
    void this.page.open.open('cellphoneModal', { cellScreen: 'userOnEvent' });
  }
}
