import { folders } from '../../../../../catalogue';
import { newId } from '../../../../../model/ids';
import { worldOf } from '../../../../../model/rights';
import type { PanoramaSpace, RoomRecord } from '../../../../../model/room';
import { cut } from '../../../../../model/texts/letters';
import { storeFile } from '../../../../services/files/store-file';
import { pictureIn, storeSizes } from '../../../../services/files/store-sizes';

/** Phones never fetch the largest. */
const SIZES = { psma: { width: 1024 }, pmed: { width: 2048 }, pbig: { width: 4096 } };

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
  const picture = await pictureIn(file).catch(() => {
    throw new UnfitPicture('PICTURES_UNREADABLE');
  });
  try {
    if (!goesAround(picture)) throw new UnfitPicture('PICTURES_NOT_ROUND');
    const folder = folders.panoramas(worldOf(room), room.id);
    const addresses = file.type.startsWith('video/')
      ? await sendFilm(file, picture, folder, progress)
      : await storeSizes(picture, folder, SIZES, progress);
    const name = cut(file.name.replace(/\.\w+$/, ''), 60);
    return { id: newId(), name, ...addresses, x: 0, y: 0, ra: 10, r: 0, transitions: [] };
  } finally {
    picture.close();
  }
}

/** Nearly all of the way is the film's own. */
async function sendFilm(file: File, picture: ImageBitmap, folder: string, progress: (part: number) => void) {
  const { psma, pmed } = SIZES;
  const pictures = await storeSizes(picture, folder, { psma, pmed }, (part) => progress(part / 10));
  const video = await storeFile(file, `${folder}/video`, (part) => progress(0.1 + 0.9 * part));
  return { ...pictures, video };
}
