import { Emitter } from '../../engine/core';

export type MediaKind = 'audio' | 'video';
export type Wanted = Record<MediaKind, boolean>;

/** Small pictures: they are shown as tiles, and everybody sends theirs to several others. */
const WANTED = {
  audio: { audio: { echoCancellation: true, noiseSuppression: true, autoGainControl: true } },
  video: { video: { width: { ideal: 480 }, height: { ideal: 360 }, frameRate: { ideal: 20, max: 24 } } },
} satisfies Record<MediaKind, MediaStreamConstraints>;

/** So long the browser takes to open the next microphone when one is pulled out, in milliseconds. */
const CHANGES = 1500;

/**
 * The user's microphone and camera. Neither opens before it is asked for. A closed camera is given back, so that
 * its light goes out; a closed microphone only sends silence, since browsers would ask for it again each time.
 */
export class OwnMedia extends Emitter<{ changed: [kind: MediaKind]; gone: [kind: MediaKind] }> {
  /** What others may get. */
  readonly tracks: Partial<Record<MediaKind, MediaStreamTrack>> = {};
  /** What was asked for last, whether or not a device follows: that holds, however long a device takes to open. */
  readonly wanted: Wanted = { audio: false, video: false };

  /** What was pulled out, taken by another program or forbidden while it was on. */
  private readonly gone = new Set<MediaKind>();
  /** What the browser has not answered yet. */
  private readonly opening: Partial<Record<MediaKind, Promise<void>>> = {};

  constructor() {
    super();
    navigator.mediaDevices?.addEventListener('devicechange', () => {
      void this.changeMicrophone();
      if (this.gone.has('video')) this.turnOn('video').catch(() => undefined);
    });
  }

  /** What a press on its button turns off: the other way round it is turned on, also when its device has gone. */
  isUsed(kind: MediaKind): boolean {
    return this.wanted[kind] && !this.gone.has(kind);
  }

  isOn(kind: MediaKind): boolean {
    return this.wanted[kind] && this.tracks[kind]?.readyState === 'live';
  }

  /** Opens the device if it has to. Throws when the user or the browser refuses; then the device stays off. */
  async turnOn(kind: MediaKind): Promise<void> {
    this.wanted[kind] = true;
    if (this.tracks[kind]?.readyState !== 'live') await this.open(kind);
    // Turned off again while the browser was asking.
    if (!this.wanted[kind]) return;
    const track = this.tracks[kind];
    if (track) track.enabled = true;
    this.emit('changed', kind);
  }

  /** `back`: the device is given back. */
  turnOff(kind: MediaKind, back = kind === 'video'): void {
    this.wanted[kind] = false;
    this.gone.delete(kind);
    const track = this.tracks[kind];
    if (track) track.enabled = false;
    if (back) this.close(kind);
    this.emit('changed', kind);
  }

  /** Whoever asks again meanwhile waits for the same answer: browsers would ask the user twice. */
  private open(kind: MediaKind): Promise<void> {
    this.opening[kind] ??= this.request(kind).finally(() => delete this.opening[kind]);
    return this.opening[kind];
  }

  private async request(kind: MediaKind): Promise<void> {
    if (!navigator.mediaDevices)
      throw new Error('This page may not use microphones and cameras: it is not secure.');
    const stream = await navigator.mediaDevices.getUserMedia(WANTED[kind]);
    const [track] = stream.getTracks();
    const isKept = this.wanted[kind] || this.tracks[kind];
    this.close(kind);
    // Called off meanwhile: nobody's light stays on for nothing.
    if (!isKept) return track?.stop();
    this.gone.delete(kind);
    if (track) track.enabled = this.wanted[kind];
    this.tracks[kind] = track;
    track?.addEventListener('ended', () => {
      if (this.tracks[kind] !== track) return;
      delete this.tracks[kind];
      this.gone.add(kind);
      this.emit('changed', kind);
      // Another device may take its place.
      setTimeout(() => this.wanted[kind] && this.gone.has(kind) && this.emit('gone', kind), CHANGES);
    });
  }

  private close(kind: MediaKind): void {
    this.tracks[kind]?.stop();
    delete this.tracks[kind];
  }

  /** Somebody has put a headset on, or taken it off: then its microphone may be gone already. */
  private async changeMicrophone(): Promise<void> {
    if (!this.tracks.audio && !this.wanted.audio) return;
    try {
      // What is being opened may be the one of before.
      await this.opening.audio?.catch(() => undefined);
      await this.open('audio');
      this.emit('changed', 'audio');
    } catch (error) {
      console.warn('The new microphone could not be opened.', error);
    }
  }
}
