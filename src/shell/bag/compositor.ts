import type { EquipmentSlot, ItemDocument } from '../../model/item';
import type { Clothes } from '../../model/user';
import { poseIn, type Pose } from './figure-fit';
import { blankAbove, colourOf, pictureAt, tinted } from './pictures';

type Cache = Record<string, HTMLImageElement>;

/** Poses of a sheet in a row and in a column. */
export const POSES = 8;

/** From what lies beneath to what lies above. */
export const SLOTS: readonly EquipmentSlot[] = ['feet', 'legs', 'chest', 'head'];

/** Draws a body and what it wears into the canvas, which takes the size of the body's sheet. */
export async function dress(
  canvas: HTMLCanvasElement,
  body: string,
  worn: readonly ItemDocument[],
  cache: Cache,
): Promise<void> {
  const clothes = SLOTS.flatMap((slot) => worn.filter(({ where }) => where === slot));
  // A piece whose picture can't be had stays in the drawer; the others are worn all the same.
  const [sheet, ...pieces] = await Promise.all([
    pictureAt(body, cache),
    ...clothes.map((piece) => pictureOf(piece, cache).catch(() => undefined)),
  ]);
  const { naturalWidth: width, naturalHeight: height } = sheet;
  Object.assign(canvas, { width, height });
  const context = canvas.getContext('2d', { willReadFrequently: true })!;
  context.drawImage(sheet, 0, 0);
  const poses = pieces.some((picture, at) => picture && !clothes[at]!.src) ? posesOf(context) : [];
  for (const [at, piece] of clothes.entries()) {
    const picture = pieces[at];
    if (!picture) continue;
    if (piece.src) {
      context.drawImage(picture, 0, 0, width, height);
      continue;
    }
    const blank = blankAbove(picture);
    for (const { pose, x, y } of poses) put(context, picture, placeOf(pose, piece.where, blank), { x, y });
  }
}

/** A sheet of its own shows a piece in every pose; others are worn as they look in the bag. */
async function pictureOf(piece: ItemDocument, cache: Cache): Promise<HTMLCanvasElement> {
  const { src, color, thumbnail = '', thumbnailSrc } = piece;
  return tinted(await pictureAt(src || thumbnailSrc || thumbnail, cache), color);
}

/** What 3D figures wear: they have no sheets, so a piece is known there by its colour. */
export async function coloursOf(worn: readonly ItemDocument[], cache: Cache): Promise<Clothes> {
  const clothes: Clothes = {};
  for (const piece of worn) {
    const picture = await pictureOf({ ...piece, src: '' }, cache).catch(() => undefined);
    if (picture && piece.where) clothes[piece.where] = colourOf(picture);
  }
  return clothes;
}

function posesOf(context: CanvasRenderingContext2D): { pose: Pose; x: number; y: number }[] {
  const { width, height } = context.canvas;
  const size = { width: Math.floor(width / POSES), height: Math.floor(height / POSES) };
  const { data } = context.getImageData(0, 0, width, height);
  let upright: Pose | undefined;
  return Array.from({ length: POSES * POSES }, (_, index) => {
    const [x, y] = [(index % POSES) * size.width, Math.floor(index / POSES) * size.height];
    const alpha = (dx: number, dy: number) => data[((y + dy) * width + x + dx) * 4 + 3]!;
    const pose = poseIn(alpha, size, upright);
    upright ??= pose;
    return pose ? [{ pose, x, y }] : [];
  }).flat();
}

interface Box {
  x: number;
  y: number;
  /** Of a square. */
  size: number;
}

/** Where the picture of a piece goes, in heads. `blank` is the part of it above what it shows. */
function placeOf({ x, top, bottom, head, crown }: Pose, where: ItemDocument['where'], blank: number): Box[] {
  const square = (middle: number, y: number, size: number): Box => ({ x: middle - size / 2, y, size });
  switch (where) {
    case 'head':
      // Over the hair, with its brim above the eyes.
      return [square(x, top + 0.62 * head - 1.17 * crown, 1.3 * crown)];
    case 'chest':
      // A collar and a scarf both begin below the chin.
      return [square(x, top + (1.34 - 1.9 * blank) * head, 1.9 * head)];
    case 'legs':
      return [square(x, top + 2.9 * head, 2.4 * head)];
    default:
      return [square(x, bottom - 0.8 * head, 0.9 * head)];
  }
}

function put(
  context: CanvasRenderingContext2D,
  picture: HTMLCanvasElement,
  boxes: readonly Box[],
  from: { x: number; y: number },
): void {
  for (const { x, y, size } of boxes) context.drawImage(picture, from.x + x, from.y + y, size, size);
}
