/** A sheet has so many poses in a row; in the first one the figure stands in the middle. */
const POSES = 8;
const CELL = 256;
/** A head with the air around it. */
const HEAD = 52;
const AIR = 6;
const SIZE = 160;
const BEHIND = '#dfe6f5';

/** A small picture of somebody's face, out of the sheet that was drawn of them. */
export async function portraitOf(sheet: Blob): Promise<Blob> {
  const picture = await createImageBitmap(sheet);
  const from = picture.width / POSES;
  const pose = new OffscreenCanvas(CELL, CELL);
  const drawn = pose.getContext('2d', { willReadFrequently: true })!;
  drawn.drawImage(picture, 0, 0, from, from, 0, 0, CELL, CELL);
  const { data } = drawn.getImageData(0, 0, CELL, CELL);
  // People are of different heights: the head begins where there is something to see.
  const first = data.findIndex((value, at) => at % 4 === 3 && value > 128);
  const top = Math.max(0, Math.floor(first / 4 / CELL) - AIR);
  const canvas = new OffscreenCanvas(SIZE, SIZE);
  const context = canvas.getContext('2d')!;
  context.fillStyle = BEHIND;
  context.fillRect(0, 0, SIZE, SIZE);
  context.imageSmoothingQuality = 'high';
  context.drawImage(pose, (CELL - HEAD) / 2, top, HEAD, HEAD, 0, 0, SIZE, SIZE);
  return canvas.convertToBlob({ type: 'image/png' });
}
