import { SRGBColorSpace, VideoTexture } from 'three';
import { pause } from '../client/pause';

/** A film that hasn't begun by then keeps nobody waiting any more. */
const PATIENCE = 10_000;

/** A 360-degree film. It plays silently until the user has touched the page. */
export class Film {
  /** Resolves as soon as there is something to see; never when the film is broken. */
  readonly playable: Promise<void>;
  /** Resolves when it is known whether the film can be played, at the latest after a while. */
  readonly settled: Promise<unknown>;
  readonly element = document.createElement('video');
  private picture: VideoTexture | undefined;
  private listening: AbortController | undefined;
  private wanted = false;
  private stream: { destroy(): void } | undefined;
  private released = false;

  constructor(url: string) {
    const { element } = this;
    Object.assign(element, { crossOrigin: 'anonymous', loop: true, muted: true, playsInline: true });
    element.preload = 'auto';
    const told = (name: string) =>
      new Promise<void>((resolve) => element.addEventListener(name, () => resolve(), { once: true }));
    this.playable = told('canplay');
    this.settled = Promise.race([this.playable, told('error'), pause(PATIENCE)]);
    void this.open(url);
  }

  get texture(): VideoTexture {
    if (!this.picture) {
      this.picture = new VideoTexture(this.element);
      this.picture.colorSpace = SRGBColorSpace;
    }
    return this.picture;
  }

  play(): void {
    const { element } = this;
    this.wanted = true;
    element.muted = !navigator.userActivation?.hasBeenActive;
    void this.run();
    if (!element.muted) return;
    this.listening = new AbortController();
    const { signal } = this.listening;
    for (const touch of ['pointerup', 'keydown'])
      window.addEventListener(touch, () => (element.muted = false), { once: true, signal });
  }

  pause(): void {
    this.wanted = false;
    this.listening?.abort();
    this.element.pause();
  }

  /** Gives back the decoder: browsers have only a few. */
  release(): void {
    this.pause();
    this.picture?.dispose();
    this.released = true;
    this.stream?.destroy();
    this.element.removeAttribute('src');
    this.element.load();
  }

  private async open(url: string): Promise<void> {
    const { element } = this;
    if (url.includes('m3u8') && !element.canPlayType('application/vnd.apple.mpegurl')) {
      const { default: Stream } = await import('hls.js');
      if (this.released) return;
      const stream = new Stream();
      this.stream = stream;
      stream.loadSource(url);
      stream.attachMedia(element);
      return;
    }
    element.src = url;
    // Some browsers fetch nothing before they are told to play.
    await element.play().catch(() => undefined);
    if (!this.wanted) element.pause();
  }

  /** A browser that refuses sound may still play the picture. */
  private async run(): Promise<void> {
    const { element } = this;
    try {
      await element.play();
    } catch {
      if (!this.wanted || element.muted) return;
      element.muted = true;
      await element.play().catch(() => undefined);
    }
  }
}
