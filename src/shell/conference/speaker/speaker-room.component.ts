/*
 * Shows one activity of an event and works out from the clock whether it is still to come, running
 * or over. Nearly everything derives from the agenda page: the activity shown, the event, the room
 * with its broadcast, the time and the addresses. The derived values are signals, so they follow
 * when the agenda loads or time passes. Leaving, copying the link, the calendar and the questions
 * are handed on to services.
 */
import { Component, computed, effect } from '@angular/core';
import type { EventOnAppBean } from '../../../model/agenda';
import type { Host } from '../../host/core/host';
import { screenWithoutWorld } from '../../host/core/world-screen';
import { WorldScreenComponent } from '../../host/screen/world-screen.component';
import { copyAddress } from '../../host/toolbar/actions';
import { WorldBarComponent } from '../../host/toolbar/world-bar.component';
import { IconComponent } from '../../kit/icon/icon.component';
import { AvatarComponent } from '../../kit/lists/avatar.component';
import { expectBroadcast } from '../../kit/media/film.directive';
import { EmptyComponent } from '../../kit/states/empty.component';
import { LoadingComponent } from '../../kit/states/loading.component';
import { agrees } from '../../services/agree';
import { TranslateModule } from '../../texts/translate.module';
import { addToCalendar } from '../base/agenda';
import { agendaPage } from '../base/agenda-page';
import { AskAllComponent } from '../base/ask-all.component';
import { AccountComponent } from '../base/account.component';
import { broadcastOf } from '../base/broadcast';
import '../conference.texts';
import { StageComponent } from './stage.component';

/** One activity of an event: its broadcast, who speaks, what people write, and the way into its rooms. */
@Component({
  selector: 'speakerRoom',
  imports: [
    AccountComponent,
    AskAllComponent,
    AvatarComponent,
    EmptyComponent,
    IconComponent,
    LoadingComponent,
    StageComponent,
    TranslateModule,
    WorldBarComponent,
    WorldScreenComponent,
  ],
  templateUrl: './speaker-room.component.html',
  styleUrls: ['../base/page.css', './speaker-room.component.css'],
})
export class SpeakerRoomComponent {
  /**
   * Has to stay the first field: those below read it while the component is being set up.
   */
  protected readonly agenda = agendaPage('activity');
  protected readonly page = this.agenda.page;
  protected readonly speaker = this.agenda.shown;
  protected readonly dashboardEvent = this.agenda.event;
  protected readonly speakerRoom = screenWithoutWorld('speakerroom');
  protected readonly roomVideo = broadcastOf(this.agenda.room);
  /**
   * Without an activity or a start the limit is Infinity, which no time exceeds, so it never
   * counts as begun.
   */
  protected readonly old = computed(() => this.agenda.now() > (this.speaker()?.start ?? Infinity));
  /**
   * Here || is used, so an end of 0 also means that no end is known. With a start of 1000 and an
   * end of 2000, a time of 1500 is on, 2000 still is, and 2001 is over.
   */
  protected readonly isOver = computed(() => this.agenda.now() > (this.speaker()?.end || Infinity));
  protected readonly isOn = computed(() => this.old() && !this.isOver());
  /** Where to go on from an activity that is over or gone. */
  protected readonly insteadOf = computed(() => {
    // Something running now comes before something that is still to come. While no agenda is there
    // both lists are empty and the result is undefined.
    const { current = [], next = [] } = this.agenda.activities() ?? {};
    return current[0] ?? next[0];
  });

  constructor() {
    expectBroadcast();
    effect(() => {
      const talk = this.speaker();
      // Runs again whenever another activity is shown. While there is none, the state keeps the
      // last one.
      if (talk) this.page.state.activity = { id: talk.id, name: talk.name };
    });
  }

  /**
   * An arrow function keeps its this when it is handed on as a value; a plain method would lose
   * the agenda. The same holds for leave.
   */
  protected readonly getLink = (host: Pick<Host, 'dialogs' | 'state' | 'text'>): Promise<void> =>
    copyAddress(host, this.agenda.activityAddress(this.agenda.address.speaker), 'LINK_COPIED');

  /** Back to the event. */
  protected readonly leave = async (host: Host): Promise<void> => {
    const { text } = host;
    const sure = await agrees(host, {
      title: text('LEAVE'),
      text: text('TALK_LEAVE_TEXT'),
      confirm: text('LEAVE'),
      cancel: text('STAY'),
      focusConfirm: false,
    });
    // A no changes nothing: the user stays in the activity.
    if (sure) host.go.link(this.agenda.eventAddress());
  };

  protected addToCalendar(activity: EventOnAppBean): void {
    // Without this in front, the name means the imported function and not this method, so it
    // doesn't call itself.
    void addToCalendar(activity, this.page);
  }

  /** What is asked there the speaker reads. */
  protected ask(): void {
    // The second argument makes the window open at the questions.
    void this.page.open.open('cellphoneModal', { cellScreen: 'questions' });
  }
}
