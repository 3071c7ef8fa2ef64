import { reload } from '../../backend/server-back';
import { sendToShell } from '../../bridge/world-side';
import type { Client } from '../client/client';
import { showHere } from '../notices/own-dialog';
import { noticeText } from '../notices/texts';

/** So many seconds a graphics card may take to come back, as after a fault of its driver. */
const COMES_BACK = 6;

/** Without a graphics card there is no world: its user learns what to do about that. The shell isn't there yet. */
export async function tellNoGraphics(lg: string): Promise<void> {
  // Its cover would hide the words.
  sendToShell('characterDone');
  await showHere(noticeText('noGraphics', lg)).closed;
  await reload();
}

/** The browser takes it away now and then, and gives it back: usually at once, sometimes never. */
export function watchGraphics({ display, notices }: Client): void {
  let watching = 0;
  display.on('restored', () => window.clearInterval(watching));
  display.on('lost', () => {
    let left = COMES_BACK;
    window.clearInterval(watching);
    watching = window.setInterval(() => {
      // In the background nobody misses it, and browsers keep it back.
      if (document.hidden || --left) return;
      window.clearInterval(watching);
      void notices.tell('noGraphics').then(reload);
    }, 1000);
  });
}
