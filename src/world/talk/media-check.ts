import type { Client } from '../client/client';
import type { MediaKind, OwnMedia } from './own-media';

const EVERY = 180_000;

/** Devices that were turned on and have gone since: says so, tries to get them back, and says what to do when it can't. */
export function watchDevices(client: Client, media: OwnMedia): void {
  const tell = (kind: MediaKind) => void client.notices.tell(kind === 'audio' ? 'audioOff' : 'videoOff');
  media.on('gone', tell);
  window.setInterval(async () => {
    for (const kind of ['audio', 'video'] as const) {
      if (!media.wanted[kind] || media.isOn(kind)) continue;
      // Whom nobody may hear needs no microphone.
      if (kind === 'audio' && client.people.self?.signs.volume === 0) continue;
      await media.turnOn(kind).catch(() => tell(kind));
    }
  }, EVERY);
}
