import { newId } from '../../../model/ids';
import { storeFile } from './store-file';

const QUALITY = 0.88;
/** Milliseconds in which even a busy computer shows something of a film that it can play. */
const PATIENCE = 60_000;

/** In pixels. With both, the middle is cut out, and of an upright picture rather what is above: there are the faces. */
export interface Size {
  width: number;
  height?: number;
}

/** What a file shows: a picture, or the first one of a film. Throws when the browser can read neither. */
export const pictureIn = (file: Blob): Promise<ImageBitmap> =>
  file.type.startsWith('video/') ? firstPicture(file) : createImageBitmap(file);

/**
 * Stores a picture in several sizes, each in a folder of its name, and gives their addresses under these names. Sizes
 * without a height are never larger than the picture. `progress` hears how much has been sent, from 0 to 1.
 */
export async function storeSizes<Name extends string>(
  file: Blob | ImageBitmap,
  folder: string,
  sizes: Readonly<Record<Name, Size>>,
  progress?: (part: number) => void,
): Promise<Record<Name, string>> {
  const picture = file instanceof Blob ? await pictureIn(file) : file;
  const name = `${newId()}.jpg`;
  const all = Object.entries(sizes) as [Name, Size][];
  const addresses: Partial<Record<Name, string>> = {};
  try {
    for (const [place, [size, pixels]] of all.entries())
      addresses[size] = await storeFile(
        await drawn(picture, pixels),
        `${folder}/${size}`,
        progress && ((part) => progress((place + part) / all.length)),
        name,
      );
  } finally {
    if (file instanceof Blob) picture.close();
  }
  return addresses as Record<Name, string>;
}

function drawn(picture: ImageBitmap, { width, height }: Size): Promise<Blob> {
  const across = height ? width : Math.min(width, picture.width);
  const down = height ?? Math.round((across * picture.height) / picture.width);
  const scale = Math.max(across / picture.width, down / picture.height);
  const [seenX, seenY] = [across / scale, down / scale];
  const canvas = new OffscreenCanvas(across, down);
  const pen = canvas.getContext('2d')!;
  // What is see-through would be black.
  pen.fillStyle = '#fff';
  pen.fillRect(0, 0, across, down);
  const [x, y] = [(picture.width - seenX) / 2, (picture.height - seenY) / 3];
  pen.drawImage(picture, x, y, seenX, seenY, 0, 0, across, down);
  return canvas.convertToBlob({ type: 'image/jpeg', quality: QUALITY });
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
