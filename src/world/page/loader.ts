import type { RoomRecord } from '../../model/room';
import { cssUrl } from '../../model/safe-url';
import type { WorldPart } from '../client/part';

/** Milliseconds since the page began. A room that is there by then needs no picture before it: painting one would hold it up. */
const PATIENT = 1800;

/** The cover over a room that is being loaded, with its real progress. */
export const loaderPart: WorldPart = {
  name: 'loader',
  install(client) {
    const overlay = document.getElementById('loader-overlay');
    const fill = document.getElementById('loaderBarFill');
    const text = document.getElementById('loaderText');
    if (!overlay || !fill || !text) return;
    client.loads.on('progress', (finished, total) => {
      const part = Math.trunc((finished / total) * 100);
      fill.style.width = `${part}%`;
      text.textContent = `${part}% (${finished} / ${total})`;
      client.postMessage('loadProgress', { finished, total });
    });
    client.on('leaving', () => overlay.classList.remove('done'));
    client.on('entered', () => overlay.classList.add('done'));
  },
  enter(client, room) {
    // The shell's own cover lies over the first room.
    if (client.page.expected && !client.hasShell) return undefined;
    const timer = window.setTimeout(() => cover(room), Math.max(0, PATIENT - performance.now()));
    const end = () => window.clearTimeout(timer);
    client.once('entered', end);
    return end;
  },
};

/** One sees where one is going while it is fetched. */
function cover(room: RoomRecord): void {
  const overlay = document.getElementById('loader-overlay');
  overlay?.style.setProperty('--cover', cssUrl(room.photo));
  overlay?.classList.add('pictured');
}
