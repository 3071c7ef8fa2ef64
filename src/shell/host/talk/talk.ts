import { signal } from '@angular/core';
import { tabStorage } from '../../../backend/storage';
import type { MenuConfigurationBean } from '../../../model/menu-configuration';
import type { AppDataService } from '../../services/app-data.service';
import type { WorldPort } from '../core/world-port';

/** Whether the microphone was open, for the next room that this tab opens. */
const KEY = 'microphone';

interface Member {
  uid: string;
  jid: string;
}

/**
 * The user's part in the conversation of the room. The conference itself runs in the world page; this keeps what that
 * reports, and passes on what the user wants.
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
  readonly inCall = signal(false);
  /** A locked room's conversation is for those whom it lets in. */
  readonly admitted = signal(false);
  private readonly watchers = new Set<() => void>();
  /** The things to talk at in whose zones the user stands, the latest last. */
  private zones: readonly string[] = [];
  /** What the user has chosen for every room. */
  private wants = tabStorage.getItem(KEY) === 'on';
  /** The microphone opens as soon as the room is open. */
  private speaksOnArrival = this.wants;
  /** What was done to the microphone for one conversation alone. It is no choice of the user's. */
  private lent?: boolean;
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
    this.lent = undefined;
    this.world.send('executeJitsiCommand', { params: 'toggleAudio' });
  }

  /** For one conversation alone: what the user has chosen for all others stays. */
  lendMicrophone(on: boolean): void {
    if (this.microphone() === on) return;
    this.lent = on;
    this.world.send('executeJitsiCommand', { params: on ? 'toggleAudio' : 'mute' });
  }

  /** Whoever is let into a locked room is heard there, and nowhere else before they choose to be. */
  speakHere(): void {
    if (!this.buttonless) this.lendMicrophone(true);
  }

  /** Comes back from a conversation apart. */
  hangUp(): void {
    this.world.send('executeJitsiCommand', { params: 'hangup' });
  }

  toggleCamera(): void {
    this.world.send('toggleJitsi', { params: !this.camera() });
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
    else if (!this.microphone()) this.toggleMicrophone();
  }

  /** A visit begins. The world page takes open devices along: what has no button here is closed. */
  begin({ noMute, noVideo }: Pick<MenuConfigurationBean, 'noMute' | 'noVideo'>): void {
    this.buttonless = noMute;
    if (noVideo && this.camera()) this.toggleCamera();
    if (!noMute || !this.microphone()) return;
    this.lendMicrophone(false);
    this.speaksOnArrival = this.wants;
  }

  /** The visit is over, and with it every conversation apart and what was opened for this room alone. */
  leaveRoom(): void {
    this.zones = [];
    this.inCall.set(false);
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
  heardAudio(muted: boolean, elsewhere = false): void {
    // The world page also tells of a microphone that nobody has touched: that is no choice of the user's.
    if (this.microphone() === muted && this.lent !== !muted) {
      this.lent = undefined;
      this.remember(!muted);
    }
    this.microphone.set(!muted);
    this.muted = this.state.muted = muted && !elsewhere;
  }

  heardVideo(muted: boolean): void {
    this.camera.set(!muted);
    this.state.jitsiOn = !muted;
  }

  join(member: Member): void {
    this.members.update((members) => [...(members ?? []), member]);
    this.tell();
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
    tabStorage.setItem(KEY, speaks ? 'on' : 'off');
    this.decided.set(true);
  }

  private tell(): void {
    this.state.localConference = this.zones.at(-1) ?? (this.members() as Member[] | null);
  }
}
