import { storeFile } from '../../services/files/store-file';
import { storeSizes, UnreadablePicture } from '../../services/files/store-sizes';
import './making.texts';
import type { Stop } from './stops';

/** Phones never fetch the largest. */
const SIZES = { pbig: { width: 4096 }, pmed: { width: 2048 }, psma: { width: 1024 } };
/** Each takes over a hundred megabytes while it is drawn. */
const AT_ONCE = 4;
/** Milliseconds without any progress. The storage's own client goes on trying for ten minutes. */
const STALLED = 60_000;

/** Sends what isn't stored yet, a few at a time, and tells how each gets on. One that fails leaves the others alone. */
export async function sendStops(
  stops: readonly Stop[],
  folder: string,
  told: (id: string, news: Partial<Stop>) => void,
): Promise<void> {
  const waiting = stops.filter(({ stored, fault }) => !stored && !fault);
  for (const { id } of waiting) told(id, { state: 'waiting', part: 0 });
  const sendNext = async (): Promise<void> => {
    const stop = waiting.shift();
    if (!stop) return;
    const { id, file } = stop;
    told(id, { state: 'sending' });
    try {
      const stored = await unlessStalled(
        (progress) => send(file, folder, progress),
        (part) => told(id, { part }),
      );
      told(id, { state: 'sent', part: 1, stored });
    } catch (error) {
      console.error(`${file.name} could not be sent.`, error);
      const isUnreadable = error instanceof UnreadablePicture;
      told(id, { state: 'failed', ...(isUnreadable && { fault: 'MAKING_UNREADABLE' }) });
    }
    return sendNext();
  };
  await Promise.all(Array.from({ length: AT_ONCE }, sendNext));
}

type Progress = (part: number) => void;

/** Of a film its first picture too, which is seen until it plays. Nearly all of the way is the film's own. */
async function send(file: File, folder: string, progress: Progress): Promise<NonNullable<Stop['stored']>> {
  if (file.type !== 'video/mp4') return storeSizes(file, folder, SIZES, progress);
  const { pmed, psma } = SIZES;
  const first = await storeSizes(file, folder, { pmed, psma }, (part) => progress(part / 10));
  return { ...first, video: await storeFile(file, `${folder}/video`, (part) => progress(0.1 + 0.9 * part)) };
}

function unlessStalled<T>(work: (progress: Progress) => Promise<T>, told: Progress): Promise<T> {
  return new Promise((resolve, reject) => {
    let timer = 0;
    const goOn = () => {
      window.clearTimeout(timer);
      timer = window.setTimeout(() => reject(new Error('Nothing was sent for a minute.')), STALLED);
    };
    goOn();
    work((part) => {
      goOn();
      told(part);
    })
      .then(resolve, reject)
      .finally(() => window.clearTimeout(timer));
  });
}
