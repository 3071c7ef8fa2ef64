/*
 * Lets one user steer a room and keeps the panel in step with its stored record. `onChange` takes
 * up the current room, works out the user's rights and starts the watchers, which feed the `room`
 * and `participants` signals that the computed values read. Changes go the other way: handlers
 * hand a task to `work`, which runs them one by one, and the watcher brings the stored result
 * back. Changes to who is heard in the whole room are stored first and then announced by a notice,
 * while the user's own switch goes to the running world alone.
 */
import { notifyRoom } from '../../../backend/records/notices';
import { listFilm } from '../../../backend/records/room-films';
import { Component, computed, inject, type OnDestroy, type OnInit, signal } from '@angular/core';
import { documents } from '../../../catalogue';
import type { Participants } from '../../../model/membership';
import { noticeFrom, type TalkMode } from '../../../model/notifications';
import { platform } from '../../../model/platform';
import type { RoomRecord } from '../../../model/room';
import { CurrentWorld } from '../../host/core/current-world';
import { FieldComponent } from '../../kit/forms/field.component';
import { SelectComponent } from '../../kit/forms/select.component';
import { SwitchComponent } from '../../kit/forms/switch.component';
import { Typed } from '../../kit/forms/typed';
import { IconComponent } from '../../kit/icon/icon.component';
import { ModalComponent } from '../../kit/modal/modal.component';
import { filmFrom } from '../../services/link-from';
import { makeKey } from '../../services/make-key';
import { asWritten, nameFor } from '../../services/names';
import { Page } from '../../services/page';
import { refusalText } from '../../services/refusals.texts';
import { editsHere, runsHere } from '../../services/rights';
import type { TextKey } from '../../texts/keys';
import { said } from '../../texts/said';
import { TranslateModule } from '../../texts/translate.module';
import { contactsIn, type Listed } from './contacts';
import { Live } from './live';
import { MovieListModal } from './movie-list.component';
import './room-control.texts';
import { showToAll } from './room-film';
import { RoomPeopleComponent } from './room-people.component';
import { callLive, notify, sendMessage } from './tell';
import { arrangementOf, baseVolumeOf, toldGiven, toldTaken, VOICES, voicesOf, type Voices } from './voices';

/**
 * For whoever looks after a room while people are in it: its lock, its voices, and what all see and are told. It shows
 * the room as it is stored at this moment, whoever else has the panel open.
 */
@Component({
  selector: 'room-media-modal',
  imports: [
    FieldComponent,
    IconComponent,
    ModalComponent,
    MovieListModal,
    RoomPeopleComponent,
    SelectComponent,
    SwitchComponent,
    TranslateModule,
  ],
  templateUrl: './room-media.component.html',
  styleUrl: './room-media.component.css',
})
export class RoomMediaControlComponent implements OnInit, OnDestroy {
  /** What a key gives and takes lasts until another one is used. */
  protected readonly canChangeUsers = signal(true);
  protected readonly canChangeVideo = signal(true);
  protected readonly canChangeAudio = signal(true);
  protected readonly canNotify = signal(true);
  protected readonly runs = signal(false);
  protected readonly edits = signal(false);
  protected readonly busy = signal(false);
  /**
   * Set once a key has been made; nothing in this class turns it off again, not even a change of
   * room.
   */
  protected readonly hasKey = signal(false);

  protected readonly room = signal<RoomRecord | undefined>(undefined);
  protected readonly voices = signal<Voices>('allProximity');
  /**
   * Both arguments are functions, as there is no room yet when this field is set up. They read the
   * signal when asked, and the key carries the room's id.
   */
  protected readonly typed = new Typed(
    () => `shown/${this.room()?.id ?? ''}`,
    () => ({ film: this.room()?.video ?? '' }),
  );
  protected readonly film = computed(() => this.typed.form().film);
  protected readonly filmFault = signal(false);
  /** The user looks at what has been shown here. */
  protected readonly hasBefore = signal(false);
  protected readonly lockRoom = computed(() => (this.room()?.locked ? 'CONTROL_UNLOCK' : 'CONTROL_LOCK'));
  /**
   * `participants` is declared further down, which works because a computed value first runs when
   * it is read.
   */
  protected readonly contacts = computed(() => contactsIn(this.participants(), this.room() ?? {}));
  /**
   * Entries without an address are dropped, and one without a name is labelled with its address.
   */
  protected readonly films = computed(() =>
    (this.room()?.textures?.videos ?? []).flatMap(({ url, name }) =>
      url ? [{ value: url, label: name || url }] : [],
    ),
  );
  protected readonly isOwnFilm = computed(() => this.films().some(({ value }) => value === this.film()));
  /** The room hears the user everywhere, whatever the user does. */
  protected readonly isHeard = computed(() => {
    // In a room with status -1 and microphone ['ana'], ana is heard and everybody else is not.
    const { voiceStatus, microphone } = this.room() ?? {};
    return voiceStatus === 1 || Boolean(microphone?.includes(this.uid));
  });
  /**
   * The user's own choice counts only while the arrangement is the one it was made under. Turned
   * on at ["1",0,[]], it lapses when ben silences the room, which gives ["1",-1,["ben"]]. The
   * initial '' matches no room, since an arrangement is JSON text.
   */
  protected readonly isLoud = computed(
    () => this.isHeard() || (!!this.room() && this.loudIn() === arrangementOf(this.room()!)),
  );
  /**
   * The `do…` handlers are fields set further down, so they are wrapped in functions here; a
   * direct reference would still be undefined.
   */
  protected readonly modes: { id: Voices; text: TextKey; choose: () => Promise<void> }[] = [
    { id: 'allProximity', text: VOICES.allProximity.text, choose: () => this.doProximity(false) },
    { id: 'allProximityLessMe', text: VOICES.allProximityLessMe.text, choose: () => this.doProximity(true) },
    { id: 'allSpeak', text: VOICES.allSpeak.text, choose: () => this.doVoiceAll() },
    { id: 'allMute', text: VOICES.allMute.text, choose: () => this.domute() },
  ];

  private readonly participants = signal<Participants>({});
  /** The arrangement of voices under which the user has turned the own microphone up. */
  private readonly loudIn = signal('');
  private readonly page = inject(Page);
  private readonly current = inject(CurrentWorld);
  private readonly state = this.page.state;
  /**
   * The end of the queue: `work` hangs each new task on it.
   */
  private last = Promise.resolve();
  private ends: (() => void)[] = [];
  /**
   * Does nothing until `ngOnInit` puts the real function here, so destroying the component earlier
   * does no harm.
   */
  private unregister = () => {};

  protected get uid(): string {
    return this.state.instagramUser?.uid ?? '';
  }

  ngOnInit(): void {
    this.unregister = this.page.open.register('mediaControlChange', () => this.onChange());
  }

  ngOnDestroy(): void {
    this.unregister();
    this.leave();
  }

  onChange(): void {
    const { room, page } = this.state;
    // What was handed over has to be read before the next line clears it, so that the same key is
    // not used again at the next change.
    const used = this.page.open.handed('mediaControlChange').object;
    this.state.object = null;
    // The old watchers end before the check for a room, so they stop even when there is no new
    // one.
    this.leave();
    if (!room) return;
    // A key without `master` takes all four rights away. The administrator's check comes after it
    // and therefore wins.
    if (used?.action === 'key') this.grant(Boolean(used.param?.['master']));
    if (this.uid === platform.administrator) this.grant(true);
    this.runs.set(runsHere(this.state));
    this.edits.set(editsHere(this.state));
    this.filmFault.set(false);
    // Shows the room already at hand, without waiting for the watcher's first answer.
    this.show(room);
    const { records } = this.page.backend;
    // When there is no stored record, the last one stays on screen. The id is put in because
    // `arrangementOf` needs it.
    const told = (stored: RoomRecord | undefined) => stored && this.show({ ...stored, id: room.id });
    this.ends = [records.watch(documents.rooms().at(room.id), told)];
    if (page === 'meeting')
      this.ends.push(
        records.watch(documents.conference(room.id), (people) => this.participants.set(people ?? {})),
      );
  }

  /** Nobody looks any more. */
  protected leave(): void {
    // `splice(0)` empties the list as it hands it over, so calling this again, on destroy for
    // instance, ends no watcher twice.
    for (const end of this.ends.splice(0)) end();
    this.participants.set({});
  }

  protected lock(): Promise<void> {
    // Decided at the click and not when the task's turn comes, so the user gets the state that the
    // button offered.
    const locked = !this.room()?.locked;
    return this.work(() => this.change({ locked }));
  }

  protected async makeKey(): Promise<void> {
    // Inside the method the bare name means the imported function, not the method itself.
    if (await makeKey(this.page)) this.hasKey.set(true);
  }

  protected domute = () => this.speak('allMute');
  protected doVoiceAll = () => this.speak('allSpeak');
  protected doProximity = (microphone: boolean) =>
    this.speak(microphone ? 'allProximityLessMe' : 'allProximity');

  /** Somebody is heard in the whole room from now on, or like all others again. */
  protected microphone({ uid, full_name, microfone }: Listed): Promise<void> {
    return this.work(async () => {
      const room = this.state.room!;
      let me: string[] = [];
      // The new list is worked out from the microphones that `edit` passes in, not from the
      // panel's copy, so other people's entries are kept. The person is filtered out first, so
      // giving twice leaves one entry: ['ana','ben'] with ben given again stays the same, and with
      // ben taken away becomes ['ana'].
      await this.page.backend.rooms.edit(room, ({ microphone = [] }) => {
        const others = microphone.filter((id) => id !== uid);
        me = microfone ? others : [...others, uid];
        return { microphone: me };
      });
      const baseVolume = baseVolumeOf(room);
      // Whoever loses the microphone falls back to the room's level: -1, by distance, in a room
      // with status 0.
      const volume = microfone ? baseVolume : 1;
      this.current.host?.world.send('updateUserStatus', {
        params: { uid, volume, room: room.id, baseVolume },
      });
      // Nobody speaks to all without knowing it.
      const told = microfone ? toldTaken : toldGiven;
      // The mode is looked up with an empty list, so that `all` follows from the voice status
      // alone; the people with a microphone travel in `me`.
      await this.tellRoom({ all: VOICES[voicesOf({ ...room, microphone: [] }, uid)].all, me }, (name) =>
        told(name, nameFor(uid, full_name || uid, this.page)),
      );
    });
  }

  protected myMicrophone(on: boolean): void {
    // Nothing is stored and nobody is told. The arrangement is remembered so that `isLoud` can
    // tell when the choice has lapsed.
    this.loudIn.set(on && this.room() ? arrangementOf(this.room()!) : '');
    this.current.host?.world.send('updateUserStatus', { params: { uid: this.uid, volume: on ? 1 : -1 } });
  }

  protected write(film: string): void {
    this.typed.type({ film });
    this.filmFault.set(false);
  }

  protected async EmbedUrl(event: Event): Promise<void> {
    event.preventDefault();
    const video = filmFrom(this.film());
    this.filmFault.set(video === undefined);
    // Only undefined is a fault. An empty string would pass, as an empty address stands for no
    // video.
    if (video === undefined) return;
    await this.typed.save(async () => {
      // `work` swallows failures, so this flag is how `save` learns the outcome. It is set between
      // the two steps: if only the listing fails, the video is on show all the same and the answer
      // stays true.
      let isShown = false;
      await this.work(async () => {
        await showToAll(this.page, video);
        isShown = true;
        await listFilm(this.page.backend, this.state.room!.id, video);
      });
      return isShown;
    });
  }

  protected bring(): void {
    this.page.open.close('roomMediaControlModal');
    void this.page.open.open('editCardMediaModal', { tabToEdit: 'videos' });
  }

  protected Live = () => this.work(() => Live(this.page));
  /**
   * The question is asked inside the task, so `busy` stays on and later tasks wait until the user
   * has answered.
   */
  protected notify = () => this.work(() => notify(this.page), 'CONTROL_SENT');
  protected sendMessage = (contact: Listed) =>
    this.work(() => sendMessage(contact, this.page), 'CONTROL_SENT');
  protected callLive = (contact: Listed) => this.work(() => callLive(contact, this.page), 'CONTROL_SENT');

  private grant(all: boolean): void {
    for (const right of [this.canChangeUsers, this.canChangeVideo, this.canChangeAudio, this.canNotify])
      right.set(all);
  }

  private show(room: RoomRecord): void {
    this.room.set(room);
    this.voices.set(voicesOf(room, this.uid));
  }

  /** It is stored first, for whoever comes later. Those who are here hear of it by the notice. */
  private speak(voices: Voices): Promise<void> {
    // Shown before it is stored, so the choice responds at once; when the task fails, `run` puts
    // the stored mode back.
    this.voices.set(voices);
    return this.work(async () => {
      const { voiceStatus, keepsMe, all, told } = VOICES[voices];
      const me = keepsMe ? [this.uid] : [];
      // Replaces the whole list, so microphones given to single people end here. When ana picks
      // 'allMute', status -1 and ['ana'] are stored, and the notice carries `all` 0.
      await this.change({ voiceStatus, microphone: me });
      await this.tellRoom({ all, me }, told);
    }, null);
  }

  private tellRoom(link: TalkMode, told: (name: string) => string): Promise<unknown> {
    const user = asWritten(this.state.instagramUser!);
    const words = { subject: said('Modo de Audio Alterado'), message: told(user.full_name ?? '') };
    const event = String(this.state.event?.id);
    return notifyRoom(
      this.page.backend,
      this.state.room!,
      noticeFrom(user, { event, kind: 'talkMode', link, answer: '', ...words }),
    );
  }

  private change(fields: Partial<RoomRecord>): Promise<void> {
    return this.page.backend.rooms.change(this.state.room!, fields);
  }

  /**
   * One thing after the other. A task that says false has been given up by the user; what the panel itself shows needs
   * no note when it is `done`.
   */
  private work(task: () => Promise<unknown>, done: TextKey | null = 'CONTROL_DONE'): Promise<void> {
    // `run` catches what a task throws. Were `last` to reject, the tasks hung on it afterwards
    // would be skipped.
    return (this.last = this.last.then(() => this.run(task, done)));
  }

  private async run(task: () => Promise<unknown>, done: TextKey | null): Promise<void> {
    const { text, toasts } = this.page;
    this.busy.set(true);
    try {
      // Only an explicit false holds the note back; a task that returns nothing counts as done.
      if ((await task()) !== false && done) toasts.show(text(done), 'check');
    } catch (error) {
      console.error('The room was not changed.', error);
      toasts.show(refusalText(error, { text }, 'CONTROL_FAILED'), 'warning');
      // Takes back a mode that `speak` showed too early. The copy is a new object, so the signal
      // reports a change although its fields are the same.
      if (this.room()) this.show({ ...this.room()! });
    } finally {
      this.busy.set(false);
    }
  }
}
