import { deviceStorage } from '../../backend/storage';
import { Dom } from './dom';
import { Util } from './util';

/** The keys' numbers: the shell passes them on by these, too. */
export const KEY = { LEFT: 37, UP: 38, RIGHT: 39, DOWN: 40, A: 65, D: 68, S: 83, W: 87 } as const;

export interface KeyBinding {
  keys?: readonly number[];
  key?: number;
  mode?: 'down' | 'up';
  action: () => void;
}

export interface GameOptions {
  /** One step of the race. */
  update: (step: number) => void;
  render: () => void;
  /** In seconds. */
  step: number;
  /** Is told of every frame. */
  stats: { update(): void };
  images: readonly string[];
  keys: readonly KeyBinding[];
  ready: (images: HTMLImageElement[]) => void;
  /** A picture could not be had: the race never begins. */
  failed: (name: string) => void;
}

/** After a pause or in a hidden tab, no more than this is caught up. */
const MOST_AT_ONCE = 1;
const VOLUME = 0.05;
const MUTED = 'muted';
const HAS_ADDRESS = /https:\/\/|^(http:\/)?\//;

/** What runs a race: steps of the same length, whatever the display does. */
export const Game = {
  paused: false,

  run({ images, ready, failed, keys, ...loop }: GameOptions): void {
    Game.loadImages(
      images,
      (loaded) => {
        ready(loaded);
        Game.setKeyListener(keys);
        Game.loop(loop);
        Game.playMusic();
      },
      failed,
    );
  },

  loop({ update, render, step, stats }: Pick<GameOptions, 'update' | 'render' | 'step' | 'stats'>): void {
    let last = Util.timestamp();
    let left = 0;
    const frame = () => {
      requestAnimationFrame(frame);
      if (Game.paused) return;
      const now = Util.timestamp();
      left += Math.min(MOST_AT_ONCE, (now - last) / 1000);
      while (left > step) {
        left -= step;
        update(step);
      }
      render();
      stats.update();
      last = now;
    };
    frame();
  },

  loadImages(
    names: readonly string[],
    callback: (images: HTMLImageElement[]) => void,
    failed: (name: string) => void,
  ): void {
    let missing = names.length;
    const images = names.map((name) => {
      const image = new Image();
      image.addEventListener('load', () => --missing === 0 && callback(images));
      image.addEventListener('error', () => failed(name));
      image.src = HAS_ADDRESS.test(name) ? name : `assets/race/images/${name}.png`;
      return image;
    });
  },

  setKeyListener(bindings: readonly KeyBinding[]): void {
    const hear = (kind: 'down' | 'up') => (event: KeyboardEvent) => {
      // Whoever works a control doesn't drive with it; keys that are let go count everywhere.
      if (kind === 'down' && (event.target as Element).closest?.('input, select, dialog')) return;
      for (const { keys = [], key, mode = 'up', action } of bindings)
        if (mode === kind && (key === event.keyCode || keys.includes(event.keyCode))) action();
    };
    Dom.on(document, 'keydown', hear('down'));
    Dom.on(document, 'keyup', hear('up'));
  },

  playMusic(): void {
    const music = Dom.get<HTMLAudioElement>('music');
    music.loop = true;
    music.volume = VOLUME;
    const mute = (muted: boolean) => {
      music.muted = muted;
      Dom.toggleClassName('mute', 'on', muted);
      Dom.get('mute').setAttribute('aria-pressed', String(muted));
    };
    mute(deviceStorage.getItem(MUTED) === 'true');
    const play = () => void music.play().catch(() => undefined);
    play();
    // A browser may first want to see that somebody is there.
    for (const kind of ['keydown', 'pointerdown'] as const)
      document.addEventListener(kind, () => music.paused && play(), { once: true });
    document.addEventListener('visibilitychange', () => (document.hidden ? music.pause() : play()));
    Dom.on('mute', 'click', () => {
      deviceStorage.setItem(MUTED, String(!music.muted));
      mute(!music.muted);
    });
  },
};
