import type { OwnMedia } from './own-media';
import type { Signals } from './signals';

/** Whoever has a microphone or camera on that reaches nobody is told, once each time. */
export function tellUnheard(signals: Signals, media: OwnMedia, tell: () => void): void {
  signals.on('cut', () => {
    if (media.isOn('audio') || media.isOn('video')) tell();
  });
  media.on('changed', (kind) => {
    if (signals.isCut && media.isOn(kind)) tell();
  });
}
