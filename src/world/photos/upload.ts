import { call } from '../../backend/call';
import type { Question } from '../../catalogue';
import { pngOf, scaledTo } from './studio';

/** Sizes of the sheet that are stored, in this order: rooms show the last one, and hear of it then. */
const COPIES = [
  ['avatar', 2048],
  ['avatar8s', 256],
  ['avatar4s', 512],
  ['avatar2s', 1024],
] as const;

/** Stores the sheet as a user's, and then the portrait: whoever hears of the end finds all of it. */
export async function storePictures(
  uid: string,
  sheet: HTMLCanvasElement,
  portrait: HTMLCanvasElement,
): Promise<void> {
  for (const [name, size] of COPIES) await send(uid, name, scaledTo(sheet, size));
  await send(uid, 'portrait', portrait);
}

async function send(uid: string, half: Question<'uploadAvatarImages'>['half'], picture: HTMLCanvasElement) {
  await call('uploadAvatarImages', { file: await pngOf(picture), uid, half });
}
