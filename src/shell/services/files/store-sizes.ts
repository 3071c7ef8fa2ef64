import { newId } from '../../../model/ids';
import type { PictureAnswer, PictureTask, Size } from '../../../backend/picture-sizes';
import { storeFile } from './store-file';

/** Milliseconds in which even a busy computer shows something of a film that it can play. */
const PATIENCE = 60_000;

/** What a file shows: a picture, or the first one of a film. Throws when the browser can read neither. */
export const pictureIn = (file: Blob): Promise<ImageBitmap> =>
  file.type.startsWith('video/') ? firstPicture(file) : createImageBitmap(file);

/** The file is no picture, or one that the browser can't draw. */
export class UnreadablePicture extends Error {}

/**
 * Stores a picture in several sizes, each in a folder of its name, and gives their addresses under these names. Sizes
 * without a height are never larger than the picture. `progress` hears how much has been sent, from 0 to 1. A bitmap is
 * used up by it.
 */
export async function storeSizes<Name extends string>(
  picture: Blob | ImageBitmap,
  folder: string,
  sizes: Readonly<Record<Name, Size>>,
  progress?: (part: number) => void,
  signal?: AbortSignal,
): Promise<Record<Name, string>> {
  const name = `${newId()}.jpg`;
  const names = Object.keys(sizes) as Name[];
  const drawn = await drawnIn(
    names.map((size) => sizes[size]),
    picture instanceof Blob && picture.type.startsWith('video/') ? await firstPicture(picture) : picture,
  );
  const parts = names.map(() => 0);
  const sent = await Promise.all(
    names.map(async (size, place) => {
      const told = (part: number) => {
        parts[place] = part;
        progress?.(parts.reduce((sum, one) => sum + one, 0) / names.length);
      };
      return [size, await storeFile(drawn[place]!, `${folder}/${size}`, told, name, signal)] as const;
    }),
  );
  return Object.fromEntries(sent) as Record<Name, string>;
}

/** Each picture has a worker of its own, whose memory goes with it: a large one takes over a hundred megabytes. */
async function drawnIn(sizes: readonly Size[], picture: Blob | ImageBitmap): Promise<Blob[]> {
  const worker = new Worker('/assets/js/workers/pictureWorker.js', { type: 'module' });
  try {
    const drawn = await new Promise<PictureAnswer>((resolve, reject) => {
      worker.onmessage = ({ data }: MessageEvent<PictureAnswer>) => resolve(data);
      worker.onerror = ({ message }) => reject(new Error(message));
      const task: PictureTask = { picture, sizes };
      worker.postMessage(task, picture instanceof Blob ? [] : [picture]);
    });
    if (!drawn) throw new UnreadablePicture('The picture can’t be read.');
    return drawn;
  } finally {
    worker.terminate();
  }
}

async function firstPicture(file: Blob): Promise<ImageBitmap> {
  const film = Object.assign(document.createElement('video'), { muted: true, preload: 'auto' });
  film.src = URL.createObjectURL(file);
  try {
    await new Promise((resolve, reject) => {
      film.onloadeddata = resolve;
      film.onerror = reject;
      window.setTimeout(reject, PATIENCE);
    });
    return await createImageBitmap(film);
  } finally {
    URL.revokeObjectURL(film.src);
    film.removeAttribute('src');
  }
}
