/*
 * Finds the screen boxes of the texts painted in the main view, counted in pixels from the lower
 * left corner, so that labels can keep off them.
 */
import { Vector3, type PerspectiveCamera } from 'three';
import type { Client } from '../../client/client';
import type { Box } from './layout';

const point = new Vector3();

/** Where the texts over things and characters are on the screen, in pixels, as they were drawn last. */
export function cardsSeen({ display, vp1 }: Client, camera: PerspectiveCamera): Box[] {
  const { width, height } = vp1;
  const boxes: Box[] = [];
  for (const one of display.quads.painted) {
    if (!one.visible || one.onScreen || one.viewport !== vp1 || one.paint.kind !== 'text') continue;
    point.set(one.x, one.y, one.z).applyMatrix4(camera.matrixWorldInverse);
    // At or behind the camera, the division by depth below would fail or mirror the box.
    if (point.z >= 0) continue;
    // Pixels for one unit of the world at this depth.
    const pixels = (height * camera.zoom) / (2 * Math.tan((camera.fov * Math.PI) / 360)) / -point.z;
    point.applyMatrix4(camera.projectionMatrix);
    boxes.push({
      x: ((point.x + 1) / 2) * width + one.left * pixels,
      y: ((point.y + 1) / 2) * height + one.bottom * pixels,
      width: one.width * pixels,
      height: one.height * pixels,
    });
  }
  return boxes;
}
