/*
 * Paints a soft round spot on a canvas and gives it out as a new texture on each call, for the
 * caller to dispose of.
 */
import { CanvasTexture, SRGBColorSpace } from 'three';

const SIZE = 128;

/** A round spot, white in its middle and nothing at its edge. */
export function softSpot(): CanvasTexture {
  const canvas = Object.assign(document.createElement('canvas'), { width: SIZE, height: SIZE });
  const context = canvas.getContext('2d')!;
  const light = context.createRadialGradient(SIZE / 2, SIZE / 2, 0, SIZE / 2, SIZE / 2, SIZE / 2);
  // Only the opacity falls, and the last stop also fills the corners outside the circle with
  // nothing.
  for (const [at, opacity] of [
    [0, 1],
    [0.35, 0.55],
    [0.7, 0.13],
    [1, 0],
  ] as const)
    light.addColorStop(at, `rgb(255 255 255 / ${opacity})`);
  context.fillStyle = light;
  context.fillRect(0, 0, SIZE, SIZE);
  const texture = new CanvasTexture(canvas);
  texture.colorSpace = SRGBColorSpace;
  return texture;
}
