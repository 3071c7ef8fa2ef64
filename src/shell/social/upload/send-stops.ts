import { isFull } from '../../../model/refusals';
import { storeFile } from '../../services/files/store-file';
import { storeSizes, UnreadablePicture } from '../../services/files/store-sizes';
import './making.texts';
import type { Stop } from './stops';
import { unlessStalled, type Progress } from './unless-stalled';

/** Phones never fetch the largest. */
const SIZES = { pbig: { width: 4096 }, pmed: { width: 2048 }, psma: { width: 1024 } };
/** Each takes over a hundred megabytes while it is drawn. */
const AT_ONCE = 4;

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
        (progress, signal) => send(file, folder, progress, signal),
        (part) => told(id, { part }),
      );
      told(id, { state: 'sent', part: 1, stored });
    } catch (error) {
      console.error(`${file.name} could not be sent.`, error);
      const isUnreadable = error instanceof UnreadablePicture;
      told(id, {
        state: 'failed',
        isTooMuch: isFull(error),
        ...(isUnreadable && { fault: 'MAKING_UNREADABLE' }),
      });
    }
    return sendNext();
  };
  await Promise.all(Array.from({ length: AT_ONCE }, sendNext));
}

/** Of a film its first picture too, which is seen until it plays. Nearly all of the way is the film's own. */
async function send(
  file: File,
  folder: string,
  progress: Progress,
  signal: AbortSignal,
): Promise<NonNullable<Stop['stored']>> {
  if (file.type !== 'video/mp4') return storeSizes(file, folder, SIZES, progress, signal);
  const { pmed, psma } = SIZES;
  const first = await storeSizes(file, folder, { pmed, psma }, (part) => progress(part / 10), signal);
  const sent = (part: number) => progress(0.1 + 0.9 * part);
  return { ...first, video: await storeFile(file, `${folder}/video`, sent, undefined, signal) };
}
