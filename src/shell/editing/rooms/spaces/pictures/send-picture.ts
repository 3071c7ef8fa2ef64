import { connectBackend } from '../../../../../backend/connect';
import { addressOf, uploadFile } from '../../../../../backend/files';
import { folders } from '../../../../../catalogue';
import { newId } from '../../../../../model/ids';
import { DEFAULT_WORLD } from '../../../../../model/platform';
import type { PanoramaSpace, RoomRecord } from '../../../../../model/room';

/** The widths in which a picture is kept. Phones never fetch the largest. */
const WIDTHS = { psma: 1024, pmed: 2048, pbig: 4096 } as const;
const QUALITY = 0.88;

/** Why a picture can't be one of a tour. */
export class UnfitPicture extends Error {
  constructor(readonly text: 'PICTURES_NOT_ROUND' | 'PICTURES_UNREADABLE') {
    super(text);
  }
}

/** Cameras differ by a few lines. */
export const goesAround = ({ width, height }: Record<'width' | 'height', number>): boolean =>
  height > 0 && Math.abs(width / height - 2) < 0.1;

/** Stores a 360-degree picture in all its sizes, or a film with its first picture, and gives the new space. */
export async function sendPicture(
  file: File,
  room: Pick<RoomRecord, 'id' | 'event'>,
  progress: (part: number) => void,
): Promise<PanoramaSpace> {
  const isFilm = file.type.startsWith('video/');
  const picture = await (isFilm ? firstPicture(file) : createImageBitmap(file)).catch(() => {
    throw new UnfitPicture('PICTURES_UNREADABLE');
  });
  try {
    if (!goesAround(picture)) throw new UnfitPicture('PICTURES_NOT_ROUND');
    const backend = await connectBackend();
    const id = newId();
    const addresses: Partial<Record<string, string>> = {};
    const files: [size: string, ending: string, file: () => Blob | Promise<Blob>][] = Object.entries(
      WIDTHS,
    ).map(([size, width]) => [size, 'jpg', () => inWidth(picture, Math.min(width, picture.width))]);
    if (isFilm) files.splice(-1, 1, ['video', file.type.split('/')[1]!.replace(/\W.*/, ''), () => file]);
    for (const [place, [size, ending, content]] of files.entries()) {
      const upload = {
        file: await content(),
        name: `${id}.${ending}`,
        folder: folders.panoramas(room.event || DEFAULT_WORLD, room.id, size),
      };
      const stored = await uploadFile(backend, upload, ({ bytesTransferred, totalBytes }) =>
        progress((place + bytesTransferred / Math.max(1, totalBytes)) / files.length),
      );
      addresses[size] = await addressOf(stored);
    }
    const name = file.name.replace(/\.\w+$/, '').slice(0, 60);
    return { id, name, ...addresses, x: 0, y: 0, ra: 10, r: 0, transitions: [] };
  } finally {
    picture.close();
  }
}

/** Milliseconds in which even a busy computer shows something of a film that it can play. */
const PATIENCE = 60_000;

async function firstPicture(file: File): Promise<ImageBitmap> {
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

async function inWidth(picture: ImageBitmap, width: number): Promise<Blob> {
  const canvas = Object.assign(document.createElement('canvas'), { width, height: Math.round(width / 2) });
  const pen = canvas.getContext('2d');
  pen?.drawImage(picture, 0, 0, canvas.width, canvas.height);
  const blob = await new Promise<Blob | null>((done) => canvas.toBlob(done, 'image/jpeg', QUALITY));
  if (!pen || !blob) throw new UnfitPicture('PICTURES_UNREADABLE');
  return blob;
}
