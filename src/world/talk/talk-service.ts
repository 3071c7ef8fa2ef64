import { Emitter } from '../../engine/core';
import type { ConferenceApi, ConferenceRoom, VoiceTalk, TalkEvents } from '../client/talk';
import type { Circle } from './circle';
import type { MediaKind, OwnMedia, Wanted } from './own-media';
import type { Signals } from './signals';

export interface TalkServiceOptions {
  media: OwnMedia;
  circle: Circle;
  signals: Signals;
  /** The server of a conference that names none. */
  server(): string;
  /** The user, and what others call them. */
  self(): { uid: string; name: string };
  /** The browser or the user has refused the device, or there is none. */
  refused(kind: MediaKind): void;
}

/** So long somebody who was let in tries the door. */
const PATIENCE = 15_000;

const KINDS = ['audio', 'video'] as const;

/** Whose a conversation apart is: the floor's on which the user stands, or a call's. Things are named by their ids. */
const FLOOR = 'floor';
const CALL = 'call';

/** The conference that the user is in. There is at most one. */
export class TalkService extends Emitter<TalkEvents> implements VoiceTalk {
  api: ConferenceApi | undefined;
  conference = '';
  /** The room in whose conversation the user may take part, also while it is locked. */
  letInto = '';
  /** The number of the last wish for each. */
  readonly asked: Record<MediaKind, number> = { audio: 0, video: 0 };
  private uid = '';
  /** Every conversation apart that the user is in now, the latest last. In silence there is none to join. */
  private readonly apart = new Map<string, ConferenceRoom | null>();
  /** The one of them in which the user talks. */
  private present: ConferenceRoom | null | undefined;
  private held = false;
  /** The microphone was open before the user came into silence. */
  private silenced = false;
  /** A call has a microphone and a camera of its own: what was wanted before it, and with what it began. */
  private around: { before: Wanted; began: Wanted } | undefined;
  private triesUntil = 0;

  constructor(private readonly options: TalkServiceOptions) {
    super();
    const { circle, signals } = options;
    signals.on('joined', (id, members) => circle.enter(id, this.uid, members));
    signals.on('came', (member) => circle.add(member));
    signals.on('left', (member) => circle.remove(member));
    signals.on('heard', (from, data) => circle.hear(from, data));
    signals.on('locked', () => {
      // Whoever opened the door has told so, and the word may still be on its way.
      if (performance.now() < this.triesUntil) return signals.tryAgain();
      this.letInto = '';
      circle.leave();
      this.emit('locked');
    });
    circle.on('speaking', (uid, speaks) => this.emit('speaking', uid, speaks));
  }

  get voice(): MediaStreamTrack | undefined {
    return this.options.media.tracks.audio;
  }

  get localConference(): boolean {
    return this.options.circle.together;
  }

  /** Whoever is called talks with the caller alone, wherever they stand. */
  get inCall(): boolean {
    return this.apart.has(CALL);
  }

  initJitsi({ id, jitsiServer }: ConferenceRoom, uid: string, name: string): void {
    const { circle, signals, server } = this.options;
    circle.name = name;
    if (this.api && id === this.conference && uid === this.uid) return;
    circle.leave();
    this.conference = id;
    this.uid = uid;
    this.api = this.newApi();
    // Older rooms name servers of other services here.
    signals.join(/^wss?:/.test(jitsiServer ?? '') ? jitsiServer! : server(), id);
    // A call has a microphone of its own: the silence around it goes on.
    if (this.inCall) return;
    if (this.silenced) void this.turn('audio', true);
    this.silenced = false;
  }

  /** The user talks with somebody alone, seen and heard there as they want: the same as before, unless it is said. */
  call(room: ConferenceRoom, began: Wanted = { ...this.options.media.wanted }): void {
    const { wanted } = this.options.media;
    // What held the microphone back for a while has no part in the call.
    const before = { audio: wanted.audio || this.held, video: wanted.video };
    this.held = false;
    this.around = { before: this.around?.before ?? before, began };
    this.enterLocal(room, CALL);
    for (const kind of KINDS) void this.turn(kind, began[kind]);
  }

  /** Comes back from it. Nobody there sees or hears what the user shows only in the call. */
  hangUpCall(): void {
    if (!this.inCall) return;
    const after = this.closeCall();
    this.leaveLocal(CALL);
    if (!this.api) this.silenced ||= after.audio;
    else for (const kind of KINDS) if (after[kind]) void this.turn(kind, true);
  }

  /** Closes what was open for the call alone. Whoever fell silent in it stays so. Returns what holds afterwards. */
  private closeCall(): Wanted {
    const { media } = this.options;
    const { before, began } = this.around ?? { before: media.wanted, began: media.wanted };
    this.around = undefined;
    const holds = (kind: MediaKind) => before[kind] && (media.wanted[kind] || !began[kind]);
    const after = { audio: holds('audio'), video: holds('video') };
    // What was opened for the call is given back: the room sees the face of whoever has a microphone, also a silent one.
    for (const kind of KINDS)
      if (media.wanted[kind] && !after[kind]) media.turnOff(kind, !before[kind] || kind === 'video');
    return after;
  }

  enterLocal(room: ConferenceRoom | null, whose = FLOOR): void {
    if (!this.inCall) this.silenced ||= !room && this.options.media.wanted.audio;
    this.apart.delete(whose);
    this.apart.set(whose, room);
    this.settle();
  }

  leaveLocal(whose = FLOOR): void {
    if (this.apart.delete(whose)) this.settle();
  }

  /** Goes where the user talks now: in a call, else where they have come last, else with the people of the space. */
  private settle(): void {
    const { apart, options } = this;
    const present = apart.has(CALL) ? apart.get(CALL) : [...apart.values()].at(-1);
    if (present === this.present) return;
    this.present = present;
    options.circle.together = present !== undefined;
    const { uid, name } = options.self();
    if (present) this.initJitsi(present, uid, name);
    else if (present === null) this.end();
    const left = this.api;
    this.emit('apart', this.localConference);
    // Where no conversation takes the user in, the one that they have left would go on.
    if (present === undefined && left && left === this.api) this.end();
  }

  letIn(room: string): void {
    this.letInto = room;
    this.triesUntil = performance.now() + PATIENCE;
    this.emit('letIn');
    this.options.signals.tryAgain();
  }

  setVolume(uid: string, volume: number): void {
    this.options.circle.setVolume(uid, volume);
  }

  /** Turns the microphone or camera on or off. Without a conference there is nobody to send anything to. */
  async turn(kind: MediaKind, on: boolean): Promise<void> {
    const { media, refused } = this.options;
    if (!on && !media.wanted[kind]) return;
    if (!on || !this.api) return media.turnOff(kind);
    try {
      await media.turnOn(kind);
    } catch (error) {
      console.warn(`No ${kind} from this device.`, error);
      // Called off before the browser answered.
      if (!media.wanted[kind]) return;
      media.turnOff(kind);
      refused(kind);
    }
  }

  /** Nothing that ends later opens the microphone again. `back`: the device is given back. */
  mute(back?: boolean): void {
    this.held = this.silenced = false;
    if (this.around) this.around.before.audio = false;
    const { media } = this.options;
    // Whoever never opened it doesn't count as muted.
    if (media.wanted.audio || back) media.turnOff('audio', back);
  }

  /** Also when it is open, or opening: then nothing changes. */
  speak(): void {
    this.held = false;
    void this.turn('audio', true);
  }

  /** True when that changes anything. */
  hold(held: boolean): boolean {
    const { media } = this.options;
    if (held === this.held || (held && !media.isUsed('audio'))) return false;
    this.held = held;
    void this.turn('audio', !held);
    return true;
  }

  private newApi(): ConferenceApi {
    const { media } = this.options;
    const api: ConferenceApi = {
      isAudioAvailable: () => isAvailable('audioinput'),
      isVideoAvailable: () => isAvailable('videoinput'),
      isAudioMuted: () => Promise.resolve(!media.isOn('audio')),
      isVideoMuted: () => Promise.resolve(!media.isOn('video')),
      executeCommand: async (command) => {
        this.held = false;
        if (command === 'toggleAudio') await this.turn('audio', !media.isUsed('audio'));
        else if (command === 'toggleVideo') await this.turn('video', !media.isUsed('video'));
        else console.warn(`The conference has no command "${command}".`);
      },
      dispose: () => api === this.api && this.end(),
    };
    return api;
  }

  /** Closes microphone and camera. */
  closeDevices(): void {
    const { media } = this.options;
    for (const kind of KINDS) if (media.wanted[kind]) media.turnOff(kind);
  }

  /** Nobody is heard any more. Microphone and camera stay as they are, for the next room. */
  leaveRoom(): void {
    if (this.inCall) this.closeCall();
    this.silenced = false;
    this.hangUp();
    this.apart.clear();
    this.settle();
  }

  private end(): void {
    this.hangUp();
    this.closeDevices();
  }

  private hangUp(): void {
    const { circle, signals } = this.options;
    this.api = undefined;
    this.conference = '';
    signals.leave();
    circle.leave();
  }
}

async function isAvailable(device: MediaDeviceKind): Promise<boolean> {
  const devices = (await navigator.mediaDevices?.enumerateDevices()) ?? [];
  return devices.some(({ kind }) => kind === device);
}
