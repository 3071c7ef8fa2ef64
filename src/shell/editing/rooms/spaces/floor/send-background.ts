import { folders } from '../../../../../catalogue';
import { worldOf } from '../../../../../model/rights';
import type { RoomRecord } from '../../../../../model/room';
import { storeFile } from '../../../../services/files/store-file';

/** Pixels: graphics cards of phones take no larger pictures. */
const LONGEST = 4096;

/** Stores the picture of a floor, and gives its address. Throws when it is none, or too large to be shown. */
export async function sendBackground(
  file: File,
  room: Pick<RoomRecord, 'id' | 'event'>,
  progress: (part: number) => void,
): Promise<string> {
  const picture = await createImageBitmap(file);
  const longest = Math.max(picture.width, picture.height);
  picture.close();
  if (longest > LONGEST) throw new Error(`A side of ${longest} pixels is too long.`);
  return storeFile(file, folders.roomTextures(worldOf(room), room.id), progress);
}
