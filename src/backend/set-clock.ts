import { setClock } from '../model/time-now';

/** Nobody is hurt by a clock that is off by less, and an answer may have lain in the browser for a while. In milliseconds. */
const RIGHT = 15_000;
const AGAIN = 60_000;
/** Browsers keep the settings for a minute. */
const KEPT = 90_000;
const SETTLED = 10_000;

/** How far the server's clock was ahead of this device's at a moment, by the answer that came then. */
const aheadAt = (time: number, { headers }: Response): number => Date.parse(headers.get('date') ?? '') - time;

const isWrong = (ahead: number) => Math.abs(ahead) > RIGHT;
const pause = (time: number) => new Promise((end) => setTimeout(end, time));

/** Sets this page's clock by the server's when an answer makes one doubt the device's own. */
export async function setClockBy(answer: Response): Promise<void> {
  let ahead = aheadAt(Date.now(), answer);
  // Most likely the answer is only old: the page that is being loaded goes first.
  if (isWrong(ahead) && ahead < 0 && ahead > -KEPT) await pause(SETTLED);
  while (isWrong(ahead)) {
    // A busy page hears late of what has come, and the browser's cache keeps answers: one that is surely new decides.
    const sent = Date.now();
    const fresh = await fetch(answer.url, { cache: 'no-store' }).catch(() => undefined);
    if (fresh) {
      ahead = aheadAt((sent + Date.now()) / 2, fresh);
      setClock(isWrong(ahead) ? Math.round(ahead) : 0);
    }
    // A computer that has lost the time mostly finds it by itself soon after it was turned on.
    await pause(AGAIN);
  }
}
