import { Emitter } from '../../engine/core';
import type { ConferenceApi, ConferenceRoom, VoiceTalk, TalkEvents } from '../client/talk';
import type { Circle } from './circle';
import type { MediaKind, OwnMedia } from './own-media';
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

/** Whose a conversation apart is: the floor's on which the user stands, or a call's. Things are named by their ids. */
const FLOOR = 'floor';
export const CALL = 'call';

/** The conference that the user is in. There is at most one. */
export class TalkService extends Emitter<TalkEvents> implements VoiceTalk {
  api: ConferenceApi | undefined;
  conference = '';
  /** The room in whose conversation the user may take part, also while it is locked. */
  letInto = '';
  private uid = '';
  /** Every conversation apart that the user is in now, the latest last. In silence there is none to join. */
  private readonly apart = new Map<string, ConferenceRoom | null>();
  /** The one of them in which the user talks. */
  private present: ConferenceRoom | null | undefined;
  private held = false;
  /** The microphone was open before the user came into silence. */
  private silenced = false;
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
    this.emit('apart', this.localConference);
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
    if (!on || !this.api) return media.turnOff(kind);
    try {
      await media.turnOn(kind);
    } catch (error) {
      console.warn(`No ${kind} from this device.`, error);
      media.turnOff(kind);
      refused(kind);
    }
  }

  /** Nothing that ends later opens the microphone again. */
  mute(): void {
    this.held = this.silenced = false;
    this.options.media.turnOff('audio');
  }

  /** True when that changes anything. */
  hold(held: boolean): boolean {
    const { media } = this.options;
    if (held === this.held || (held && !media.isOn('audio'))) return false;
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
    for (const kind of ['audio', 'video'] as const) if (media.wanted[kind]) media.turnOff(kind);
  }

  /** Nobody is heard any more. Microphone and camera stay as they are, for the next room. */
  leaveRoom(): void {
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
