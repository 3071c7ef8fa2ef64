/*
 * Draws a soft elliptical spot once and hands out sprites of it in the width asked for, half as
 * high as wide.
 */
import { Sprite, Texture } from '../../../engine/core';

const WIDTH = 64;
const HEIGHT = WIDTH / 2;

let picture: Texture | undefined;

/** A soft spot under somebody's feet, so wide in scene units. */
export function shadow(width: number): Sprite {
  // All sprites share this one texture, made at the first call.
  picture ??= draw();
  return new Sprite(picture).size(width, width / 2);
}

function draw(): Texture {
  const canvas = document.createElement('canvas');
  canvas.width = WIDTH;
  canvas.height = HEIGHT;
  const context = canvas.getContext('2d')!;
  // Squashes the circle into an ellipse: 64 units down become 32 pixels, which is why the square
  // filled below just fits the canvas.
  context.scale(1, HEIGHT / WIDTH);
  const half = WIDTH / 2;
  const light = context.createRadialGradient(half, half, 0, half, half, half);
  light.addColorStop(0, 'rgb(20 16 40 / 42%)');
  light.addColorStop(0.5, 'rgb(20 16 40 / 26%)');
  light.addColorStop(1, 'rgb(20 16 40 / 0%)');
  context.fillStyle = light;
  context.fillRect(0, 0, WIDTH, WIDTH);
  const texture = new Texture('shadow');
  texture.settle(canvas);
  return texture;
}
