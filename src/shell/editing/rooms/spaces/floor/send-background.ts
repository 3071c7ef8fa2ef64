import { connectBackend } from '../../../../../backend/connect';
import { addressOf, uploadFile } from '../../../../../backend/files';
import { folders } from '../../../../../catalogue';
import { newId } from '../../../../../model/ids';
import { DEFAULT_WORLD } from '../../../../../model/platform';
import type { RoomRecord } from '../../../../../model/room';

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
  const backend = await connectBackend();
  const kind = file.type.split('/')[1]?.replace(/\W.*/, '') || 'png';
  const upload = {
    file,
    name: `${newId()}.${kind}`,
    folder: folders.roomTextures(room.event || DEFAULT_WORLD, room.id),
  };
  return addressOf(
    await uploadFile(backend, upload, ({ bytesTransferred, totalBytes }) =>
      progress(bytesTransferred / Math.max(1, totalBytes)),
    ),
  );
}
