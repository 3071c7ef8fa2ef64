import { Texture as GpuTexture } from 'three';
import type { Texture } from '../../core';
import type { Place } from './pictures';
import type { Quad } from './quad-batch';

export const createQuad = (): Quad => ({
  x: 0, y: 0, z: 0,
  left: 0, bottom: 0, width: 0, height: 0,
  texture: new GpuTexture(),
  u: 0, v: 0, uSize: 1, vSize: 1,
  opacity: 1,
  turn: 0, glow: 0,
  red: 0, green: 0, blue: 0, cover: 0,
}); // prettier-ignore

/** Has a quad show one cell of a texture. False when there is no such cell. */
export function cellQuad(quad: Quad, texture: Texture, cell: number, place: Place): boolean {
  const { columns, rows, overlay, picture } = texture;
  if (!picture || cell < 1 || cell > columns * rows) return false;
  const column = (cell - 1) % columns;
  const row = Math.floor((cell - 1) / columns);
  const uSize = place.uSize / columns;
  const vSize = place.vSize / rows;
  // Half a pixel inwards, so that no neighbouring cell shines in.
  const insetU = columns > 1 ? (place.uSize * 0.5) / picture.width : 0;
  const insetV = rows > 1 ? (place.vSize * 0.5) / picture.height : 0;
  quad.texture = place.texture;
  quad.u = place.u + column * uSize + insetU;
  quad.v = place.v + row * vSize + insetV;
  quad.uSize = uSize - 2 * insetU;
  quad.vSize = vSize - 2 * insetV;
  quad.cover = overlay?.opacity ?? 0;
  if (overlay) {
    quad.red = overlay.colour[0] / 255;
    quad.green = overlay.colour[1] / 255;
    quad.blue = overlay.colour[2] / 255;
  }
  return true;
}
