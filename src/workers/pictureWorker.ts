import type { PictureAnswer, PictureTask, Size } from '../backend/picture-sizes';

const QUALITY = 0.88;

/** Draws a picture in several sizes. On the page's own thread a large one would hold up everything for a second. */
self.onmessage = async ({ data: { picture, sizes } }: MessageEvent<PictureTask>) => {
  const answer = (drawn: PictureAnswer) => self.postMessage(drawn);
  try {
    const whole = picture instanceof Blob ? await createImageBitmap(picture) : picture;
    const drawn: Blob[] = [];
    for (const size of sizes) drawn.push(await draw(whole, size));
    answer(drawn);
  } catch (error) {
    console.warn('A picture could not be drawn.', error);
    answer(undefined);
  }
};

function draw(picture: ImageBitmap, { width, height }: Size): Promise<Blob> {
  const across = height ? width : Math.min(width, picture.width);
  const down = height ?? Math.round((across * picture.height) / picture.width);
  const scale = Math.max(across / picture.width, down / picture.height);
  const [seenX, seenY] = [across / scale, down / scale];
  const canvas = new OffscreenCanvas(across, down);
  // Without transparency a picture costs a third less to draw and pack.
  const pen = canvas.getContext('2d', { willReadFrequently: true, alpha: false })!;
  pen.imageSmoothingQuality = 'medium';
  // What is see-through would be black.
  pen.fillStyle = '#fff';
  pen.fillRect(0, 0, across, down);
  const [x, y] = [(picture.width - seenX) / 2, (picture.height - seenY) / 3];
  pen.drawImage(picture, x, y, seenX, seenY, 0, 0, across, down);
  return canvas.convertToBlob({ type: 'image/jpeg', quality: QUALITY });
}
