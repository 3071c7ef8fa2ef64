import type { Picture } from '../core';

/** Fetches a picture and has it ready to be drawn without a hitch. */
export async function loadPicture(url: string): Promise<Picture> {
  const image = new Image();
  image.crossOrigin = 'anonymous';
  image.src = url;
  await image.decode();
  return image;
}
