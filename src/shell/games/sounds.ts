import { signal } from '@angular/core';
import { deviceStorage } from '../../backend/storage';

/** One setting for all games of a browser, those outside the shell included. */
const MUTED = 'muted';

/** The noises of a small game. A browser that allows none yet stays silent. */
export class GameSounds {
  readonly muted = signal(deviceStorage.getItem(MUTED) === 'true');

  play(name: 'fanfare' | 'quack' | 'splash', volume = 0.5): void {
    if (this.muted()) return;
    const sound = Object.assign(new Audio(`/assets/party/${name}.mp3`), { volume });
    sound.play().catch(() => undefined);
  }

  toggle(): void {
    this.muted.update((muted) => !muted);
    deviceStorage.setItem(MUTED, String(this.muted()));
  }
}
