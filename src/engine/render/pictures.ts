import type { Picture } from '../core';

/** Pixels from which on a picture would stop the page while the graphics card takes it: it is read for that once more. */
const LARGE = 1024 * 1024;

/** Fetches a picture and has it ready to be drawn without a hitch. */
export async function loadPicture(url: string): Promise<Picture> {
  const image = new Image();
  image.crossOrigin = 'anonymous';
  image.src = url;
  await image.decode();
  if (image.width * image.height < LARGE) return image;
  return readBeside(url).catch(() => image);
}

/** Beside the page, in the form in which graphics cards take it. The browser has kept the file. */
async function readBeside(url: string): Promise<ImageBitmap> {
  const file = await (await fetch(url)).blob();
  return createImageBitmap(file, { premultiplyAlpha: 'premultiply', colorSpaceConversion: 'none' });
}
