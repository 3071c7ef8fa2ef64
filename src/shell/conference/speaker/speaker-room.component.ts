import { Component, computed, effect, inject, linkedSignal, signal } from '@angular/core';
import { documents } from '../../../catalogue';
import type { EventOnAppBean } from '../../../model/agenda';
import { placesIn, type RoomRecord } from '../../../model/room';
import { cssUrl } from '../../../model/safe-url';
import type { Host } from '../../host/core/host';
import { screenWithoutWorld } from '../../host/core/world-screen';
import { WorldScreenComponent } from '../../host/screen/world-screen.component';
import { copyAddress } from '../../host/toolbar/actions';
import { openContacts } from '../../services/open-contacts';
import { WorldBarComponent } from '../../host/toolbar/world-bar.component';
import { IconComponent } from '../../kit/icon/icon.component';
import { AvatarComponent } from '../../kit/lists/avatar.component';
import { EmptyComponent } from '../../kit/states/empty.component';
import { LoadingComponent } from '../../kit/states/loading.component';
import { dashboardAddress, readAddress, speakerAddress } from '../../services/address';
import { agrees } from '../../services/agree';
import { Page } from '../../services/page';
import { TranslateModule } from '../../texts/translate.module';
import { TranslationService } from '../../texts/translation.service';
import { addToCalendar, hoursOf } from '../base/agenda';
import { AskAllComponent } from '../base/ask-all.component';
import { clock } from '../base/clock';
import { checkCookie } from '../base/cookies';
import { liveRecord } from '../base/live-record';
import { photoOf } from '../base/photo';
import '../conference.texts';
import { roomWithPlace } from './free-room';
import { StageComponent } from './stage.component';

/** One activity of an event: its broadcast, who speaks, what people write, and the way into its rooms. */
@Component({
  selector: 'speakerRoom',
  imports: [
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
  protected readonly page = inject(Page);
  protected readonly speakerRoom = screenWithoutWorld('speakerroom');
  protected readonly openContacts = openContacts;
  protected readonly cssUrl = cssUrl;
  protected readonly photoOf = photoOf;
  private readonly texts = inject(TranslationService);
  private readonly address = readAddress(new URLSearchParams(location.search));
  private readonly now = clock();
  /** The activity: null where there is none. */
  protected readonly speaker = liveRecord<EventOnAppBean>(() => documents.agenda().at(this.address.speaker));
  protected readonly dashboardEvent = liveRecord<EventOnAppBean>(() =>
    documents.agenda().at(this.address.evt),
  );
  /** The room that the page belongs to, as it was when the page was opened. */
  protected readonly room = linkedSignal<EventOnAppBean | null | undefined, string>({
    source: this.speaker,
    computation: (activity, before) => before?.value || activity?.rooms?.[0]?.id || '',
  });
  /** The same room as it is now. */
  private readonly liveRoom = signal<RoomRecord | undefined>(undefined);
  protected readonly roomVideo = computed(() => this.liveRoom()?.video ?? '');
  protected readonly old = computed(() => this.now() > (this.speaker()?.start ?? Infinity));
  protected readonly isOver = computed(() => this.now() > (this.speaker()?.end || Infinity));
  protected readonly when = computed(() => hoursOf(this.speaker()!, this.texts.inUse, this.now()));
  protected readonly looking = signal(false);

  constructor() {
    checkCookie(this.page);
    const { records } = this.page.backend;
    effect((onCleanup) => {
      const room = this.room();
      if (room) onCleanup(records.watch(documents.rooms().at(room), (record) => this.liveRoom.set(record)));
    });
    effect(() => {
      const event = this.dashboardEvent();
      if (event) this.page.state.dashboardEvent = { ...event };
      const activity = this.speaker();
      if (activity) document.title = activity.name;
    });
  }

  protected readonly getLink = (host: Pick<Host, 'dialogs' | 'state' | 'text'>): Promise<void> => {
    const { evt, speaker } = this.address;
    return copyAddress(host, speakerAddress(host.state.event?.id, evt, speaker), 'LINK_COPIED');
  };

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
    if (sure) host.go.link(this.eventAddress());
  };

  protected eventAddress(): string {
    return dashboardAddress(this.page.state.event?.id ?? this.address.event, this.address.evt);
  }

  protected addToCalendar(activity: EventOnAppBean): void {
    void addToCalendar(activity, this.page);
  }

  /** What is asked there the speaker reads. */
  protected ask(): void {
    void this.page.open.open('cellphoneModal', { cellScreen: 'questions' });
  }

  /** Into the first of the activity's rooms that has a place. */
  protected async gotoMetaverse({ rooms = [] }: EventOnAppBean): Promise<void> {
    const { backend, dialogs, go, state, text } = this.page;
    if (!rooms.length || this.looking()) return;
    this.looking.set(true);
    try {
      const room = await roomWithPlace(
        rooms,
        (id) => backend.records.count(documents.positions(id)),
        async (id) => {
          const record = await backend.records.read(documents.rooms().at(id));
          return record ? (record.roomLimit ?? placesIn(record)) : 0;
        },
      );
      const event = String(state.event?.id ?? this.address.event);
      if (room) go.link(`/welcome?${new URLSearchParams({ event, room })}`);
      else await dialogs.ask({ title: text('TALK_FULL'), text: text('TALK_FULL_TEXT') });
    } catch (error) {
      console.error('The rooms could not be counted.', error);
      await dialogs.fail(text('TALK_ROOMS_FAULT'));
    } finally {
      this.looking.set(false);
    }
  }
}
