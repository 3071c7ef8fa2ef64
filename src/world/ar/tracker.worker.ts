import type { Lens } from './lens';
import { Recogniser, type Sight } from './recogniser';

/**
 * Looks for markers beside the page's own work. The library also writes code of its own while it runs, which the
 * page's rules forbid and a worker's don't.
 */
export type ToTracker = { lens: Lens } | { name: string; pattern: string } | { picture: ImageBitmap };
/** Ready for the next picture, with what the last one showed. */
export type FromTracker = ReadonlyMap<string, Sight>;

let recogniser: Promise<Recogniser> | undefined;
let context: OffscreenCanvasRenderingContext2D | undefined;
/** One thing after the other, in the order in which it was asked for. */
let work: Promise<unknown> = Promise.resolve();

self.onmessage = ({ data }: MessageEvent<ToTracker>) => {
  work = work.then(() => take(data)).catch((error: unknown) => console.warn('No marker tracking.', error));
};

async function take(message: ToTracker): Promise<void> {
  if ('lens' in message) {
    const { width, height } = message.lens;
    context = new OffscreenCanvas(width, height).getContext('2d', { willReadFrequently: true })!;
    recogniser = Recogniser.create(message.lens);
  }
  const known = await recogniser;
  if (!known || !context) return;
  if ('pattern' in message) await known.learn(message.name, message.pattern);
  else reply('picture' in message ? known.look(pixels(context, message.picture)) : new Map<string, Sight>());
}

function pixels(context: OffscreenCanvasRenderingContext2D, picture: ImageBitmap): ImageData {
  const { width, height } = context.canvas;
  context.drawImage(picture, 0, 0, width, height);
  picture.close();
  return context.getImageData(0, 0, width, height);
}

const reply = (seen: FromTracker) => self.postMessage(seen);
