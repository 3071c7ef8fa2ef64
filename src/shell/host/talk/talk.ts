import { computed, signal } from '@angular/core';
import { tabStorage } from '../../../backend/storage';
import type { MenuConfigurationBean } from '../../../model/menu-configuration';
import { platform } from '../../../model/platform';
import type { AppDataService } from '../../services/app-data.service';
import type { WorldPort } from '../core/world-port';

/** Whether the microphone was open, for the next room that this tab opens. */
const KEY = 'microphone';

interface Member {
  uid: string;
  jid: string;
}

export type Wanted = Record<'audio' | 'video', boolean>;

/**
 * The user's part in the conversation of the room. The conference itself runs in the world page, which is told what is
 * wanted from now on, never what to change: a device may still be opening, and what was asked for last holds. This keeps
 * what the world page reports, and passes on what the user wants.
 */
export class Talk {
  readonly microphone = signal(false);
  readonly camera = signal(false);
  /** The others' pictures are wanted: they cover a small screen, and every one costs the device something. */
  readonly pictures = signal(true);
  /** Pixels at the right edge of the world that belong to the faces of those who talk. */
  readonly faces = signal(0);
  /** The user has closed the microphone. Whoever never opened it does not count as muted. */
  muted = false;
  /** Those in a conversation apart with the user; null outside of one. */
  readonly members = signal<readonly Member[] | null>(null);
  /** A private call covers the world, and whatever is written about that. In a talk zone one sees where one is. */
  readonly inCall = computed(() => this.joined() !== '');
  /** The name of the call that the user is in: what they write there is for those in it. Empty outside of one. */
  readonly callName = computed(() => this.begun() || this.joined());
  /** A locked room's conversation is for those whom it lets in. */
  readonly admitted = signal(false);
  private readonly watchers = new Set<() => void>();
  /** The things to talk at in whose zones the user stands, the latest last. */
  private zones: readonly string[] = [];
  /** What the user has chosen for every room. */
  private wants = tabStorage.getItem(KEY) === 'on';
  /** The microphone opens as soon as the room is open. */
  private speaksOnArrival = this.wants;
  /** The microphone is as one conversation wants it. That is no choice of the user's. */
  private isLent = false;
  /** The call that the user has begun, until the world page says that they are in it. */
  private readonly begun = signal('');
  private readonly joined = signal('');
  /** The user has pressed for it, and the microphone has not followed yet. */
  private choice?: true;
  /** What was asked for last. The world page says when something else has come of it. */
  readonly wanted: Wanted = { audio: false, video: false };
  /** The number of the last wish for each: what the world page says of an earlier one is old. */
  private readonly asked = { audio: 0, video: 0 };
  /** The room hides the microphone's button: nobody could close what was opened here. */
  private buttonless = false;
  /** The user has said, in this tab, whether they want to be heard. */
  readonly decided = signal(tabStorage.getItem(KEY) !== null);
  private open = false;
  /** The room at which the user arrived last. */
  private inside: string | undefined;

  constructor(
    private readonly world: WorldPort,
    private readonly state: Pick<AppDataService, 'localConference' | 'jitsiOn' | 'muted' | 'room'>,
  ) {}

  toggleMicrophone(): void {
    this.setMicrophone(!this.wanted.audio);
  }

  /** The user wants to be heard in this room and the next ones, or not any more. */
  setMicrophone(on: boolean): void {
    this.choose(on);
    this.tellMicrophone(on);
  }

  private tellMicrophone(on: boolean): void {
    this.wanted.audio = on;
    this.world.send('executeJitsiCommand', { params: on ? 'speak' : 'mute', asked: ++this.asked.audio });
  }

  /** For one conversation alone: what the user has chosen for all others stays. */
  private lendMicrophone(on: boolean): void {
    this.isLent = true;
    this.choice = undefined;
    this.tellMicrophone(on);
  }

  /** Whoever speaks in a call speaks to the other one alone; whoever falls silent there has fallen silent. */
  private choose(on: boolean): void {
    if (on && this.callName()) return;
    this.isLent = false;
    this.choice = on ? true : undefined;
    if (!on) this.remember(false);
  }

  /** A conversation apart. What is open for it closes with it, and what was open before opens again. */
  call(id: string, wanted: Wanted = this.wanted, jitsiServer = platform.conferenceServer): void {
    this.begun.set(id);
    Object.assign(this.wanted, wanted);
    this.world.send('startVideoCall', {
      params: { ...(jitsiServer && { jitsiServer }), id, wanted: { ...wanted } },
      type: 'localConference',
      asked: (this.asked.audio = this.asked.video = Math.max(this.asked.audio, this.asked.video) + 1),
    });
  }

  /** Whoever is let into a locked room is heard there, and nowhere else before they choose to be. */
  speakHere(): void {
    if (!this.buttonless) this.lendMicrophone(true);
  }

  /** Comes back from a conversation apart. */
  hangUp(): void {
    this.begun.set('');
    this.world.send('executeJitsiCommand', { params: 'hangup' });
  }

  toggleCamera(): void {
    this.setCamera(!this.wanted.video);
  }

  private setCamera(on: boolean): void {
    this.wanted.video = this.state.jitsiOn = on;
    this.world.send('toggleJitsi', { params: on, asked: ++this.asked.video });
  }

  showPictures(visibility: boolean): void {
    this.pictures.set(visibility);
    this.world.send('updateVideoconf', { visibility });
  }

  /** Whether the user wants to be heard. */
  decide(speaks: boolean): void {
    this.remember(speaks);
    if (speaks) this.speak();
  }

  /** Opens the microphone now, or as soon as there is somebody to hear it. */
  private speak(): void {
    if (!this.open || this.buttonless) this.speaksOnArrival = true;
    else this.setMicrophone(true);
  }

  /** A visit begins. The world page takes open devices along: what has no button here is closed. */
  begin({ noMute, noVideo }: Pick<MenuConfigurationBean, 'noMute' | 'noVideo'>): void {
    this.buttonless = noMute;
    if (noVideo) this.setCamera(false);
    if (!noMute) return;
    this.lendMicrophone(false);
    this.speaksOnArrival = this.wants;
  }

  /** The visit is over, and with it every conversation apart and what was opened for this room alone. */
  leaveRoom(): void {
    this.zones = [];
    this.begun.set('');
    this.joined.set('');
    this.leave();
    if (!this.wants) this.lendMicrophone(false);
  }

  /** The user takes part from now on, also when the room is locked behind them. */
  admit(): void {
    if (this.admitted()) return;
    this.admitted.set(true);
    this.world.send('executeJitsiCommand', { params: 'join' });
    for (const tell of this.watchers) tell();
  }

  /** Calls whenever the user is let in, until the returned function is called. */
  onAdmitted(tell: () => void): () => void {
    this.watchers.add(tell);
    return () => void this.watchers.delete(tell);
  }

  /** The room's conversation doesn't know the user: they ring the bell like everybody else. */
  shutOut(): void {
    this.admitted.set(false);
  }

  /** The world page stands, and with it the conference. Each room has a door of its own. */
  arrive(): void {
    const { id, locked } = this.state.room ?? {};
    this.open = true;
    if (!locked) this.admitted.set(true);
    else if (id !== this.inside) this.admitted.set(false);
    this.inside = id;
    const speaks = this.speaksOnArrival;
    this.speaksOnArrival = false;
    if (speaks) this.speak();
  }

  /** Whoever speaks on another of their pages is not muted. */
  heardAudio(muted: boolean, elsewhere = false, asked = this.asked.audio): void {
    // The world page also tells of a microphone that nobody has touched: that is no choice of the user's.
    const isClosed = muted && this.microphone() && !this.isLent && !this.inCall();
    // Whoever speaks on another page is not heard here again before they say so.
    const isOver = isClosed || (muted && elsewhere && this.wants);
    if (this.choice === !muted || isOver) {
      this.choice = undefined;
      this.remember(!muted);
    }
    if (asked === this.asked.audio) this.wanted.audio = !muted;
    this.microphone.set(!muted);
    this.muted = this.state.muted = muted && !elsewhere;
  }

  heardVideo(muted: boolean, asked = this.asked.video): void {
    this.camera.set(!muted);
    if (asked === this.asked.video) this.wanted.video = this.state.jitsiOn = !muted;
  }

  join(member: Member): void {
    this.members.update((members) => [...(members ?? []), member]);
    this.tell();
  }

  /** The world page says in which call the user is now; empty is none. */
  heardCall(name: string): void {
    this.joined.set(name);
    if (name === this.begun()) this.begun.set('');
  }

  /** Without a member the user leaves, and the conversation is over. */
  leave(jid?: string): void {
    this.members.update((members) =>
      jid === undefined ? null : (members?.filter((member) => member.jid !== jid) ?? null),
    );
    this.tell();
  }

  /** The user has walked into the zone of a thing to talk at, or out of it. Returns the one where they talk now. */
  moveTo(item: string, isIn: boolean): string {
    this.zones = [...this.zones.filter((one) => one !== item), ...(isIn ? [item] : [])];
    this.tell();
    return this.zones.at(-1) ?? '';
  }

  private remember(speaks: boolean): void {
    this.wants = speaks;
    this.speaksOnArrival &&= speaks;
    tabStorage.setItem(KEY, speaks ? 'on' : 'off');
    this.decided.set(true);
  }

  private tell(): void {
    this.state.localConference = this.zones.at(-1) ?? (this.members() as Member[] | null);
  }
}
