import { functionAddress } from '../../catalogue';
import type { PlatformConfig } from '../../backend/config';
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
  config: PlatformConfig,
  uid: string,
  sheet: HTMLCanvasElement,
  portrait: HTMLCanvasElement,
): Promise<void> {
  for (const [name, size] of COPIES) await send(config, uid, name, scaledTo(sheet, size));
  await send(config, uid, 'portrait', portrait);
}

async function send(config: PlatformConfig, uid: string, half: string, picture: HTMLCanvasElement) {
  const form = new FormData();
  form.set('file', await pngOf(picture), 'avatar.png');
  form.set('uid', uid);
  form.set('half', half);
  const answer = await fetch(functionAddress(config, 'uploadAvatarImages'), { method: 'POST', body: form });
  if (!answer.ok) throw new Error(`The picture ${half} was refused (${answer.status}).`);
}
