import { connectBackend } from '../../backend/connect';
import { addressOf, uploadFile } from '../../backend/files';

/** As large as it is ever shown. */
const SIZE = 512;

/** Stores the middle of a picture as somebody's photo and gives its address. */
export async function storePhoto(file: File, uid: string): Promise<string> {
  const picture = await createImageBitmap(file);
  const side = Math.min(picture.width, picture.height);
  const canvas = new OffscreenCanvas(SIZE, SIZE);
  const context = canvas.getContext('2d')!;
  // What is see-through would be black.
  context.fillStyle = '#fff';
  context.fillRect(0, 0, SIZE, SIZE);
  const [x, y] = [(picture.width - side) / 2, (picture.height - side) / 3];
  context.drawImage(picture, x, y, side, side, 0, 0, SIZE, SIZE);
  const photo = await canvas.convertToBlob({ type: 'image/jpeg', quality: 0.88 });
  const name = `photo-${Date.now()}.jpg`;
  return addressOf(
    await uploadFile(await connectBackend(), { file: photo, name, folder: `userprofile/${uid}/photo` }),
  );
}
