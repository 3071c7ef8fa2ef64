import sharp from 'sharp';
import {
  drawFace,
  drawTexture,
  face,
  FILTERS,
  MOUTH,
  SIDE,
  type FaceLook,
} from '../../../src/model/wardrobe/face';
import { toHead } from './head';

export type { FaceLook };

/** The square of the garment's front. */
const PRINT = { left: -0.26, top: 1.5, size: 0.52 } as const;

/** Where a point of the head lies in the texture; nothing outside the painted face. */
export function faceChart(
  px: number,
  py: number,
  pz: number,
  n: readonly [number, number, number],
): [number, number] | null {
  const [x, y, z] = toHead(px, py, pz);
  if (n[2] < 0.12 || z < 0.02 || Math.abs(x) > 0.074 || y > 1.66 || y < 1.515) return null;
  const [u, v] = face(x, y);
  return [u / (SIDE * 2), v / SIDE];
}

/** The strip of hair strands: `across` runs from 0 to 1 over the whole hairdo. */
export const strandChart = (across: number): [number, number] => [
  (SIDE + 6 + Math.min(1, Math.max(0, across)) * 436) / (SIDE * 2),
  480 / SIDE,
];

/** Where a unit of the open mouth's drawing lies in the texture. */
export const mouthUv = (x: number, y: number): [number, number] => [
  (MOUTH.left + x * MOUTH.scale) / (SIDE * 2),
  (MOUTH.top + y * MOUTH.scale) / SIDE,
];

export function printChart(
  x: number,
  y: number,
  _z: number,
  n: readonly [number, number, number],
): [number, number] | null {
  if (n[2] < 0.2 || Math.abs(x) > 0.24 || y > 1.49 || y < 1.07) return null;
  return [0.5 + (x - PRINT.left) / PRINT.size / 2, (PRINT.top - y) / PRINT.size];
}

/** The features alone on a see-through ground. They fill the left half, like the face of the whole texture. */
export async function paintFeatures(look: FaceLook): Promise<Uint8Array> {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${SIDE * 2}" height="${SIDE}">
  <defs>${FILTERS}</defs><g clip-path="url(#face)">${drawFace(look, true)}</g></svg>`;
  return new Uint8Array(await sharp(Buffer.from(svg)).webp({ quality: 90, effort: 6 }).toBuffer());
}

/** The whole texture as a picture file. `print` is drawn in the garment's square, 512 by 432 units. */
export async function paint(look: FaceLook, print = ''): Promise<Uint8Array> {
  return new Uint8Array(
    await sharp(Buffer.from(drawTexture(look, print)))
      .removeAlpha()
      .webp({ quality: 90, effort: 6 })
      .toBuffer(),
  );
}
