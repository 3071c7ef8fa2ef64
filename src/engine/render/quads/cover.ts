import { Vector3, type Camera } from 'three';
import { placeInWorld, vector, type Tile, type TileMap, type Vector, type Viewport } from '../../core';
import type { Shown } from './survey';

const seen = new Vector3();
const eye = new Vector3();
const point = vector();
const ground = vector();

/** The place on a flat world's plane (or on the screen itself) that lies under a point of the view. */
export function pointOnPlane(
  viewport: Viewport,
  onScreen: boolean,
  clipX: number,
  clipY: number,
  out: Vector,
): Vector {
  const { camera, width, height } = viewport;
  const zoom = onScreen || camera.scale.x <= 0 ? 1 : camera.scale.x;
  out.x = (clipX * width) / 2 / zoom + (onScreen ? width / 2 : camera.translation.x);
  out.y = (-clipY * height) / 2 / zoom + (onScreen ? height / 2 : camera.translation.y);
  out.z = 0;
  return out;
}

/**
 * The tile that lies under a point of the view; null where the map isn't seen.
 *
 * @param clipX From -1 at the left edge to 1 at the right.
 * @param clipY From -1 at the lower edge to 1 at the upper.
 * @param flipY The renderer's own `flipY`.
 * @param out Gets the place on the ground.
 */
export function tileUnder(
  map: TileMap,
  viewport: Viewport,
  clipX: number,
  clipY: number,
  flipY: boolean,
  out: Vector,
): Tile | null {
  if (viewport.camera.flat) return map.tileAt(pointOnPlane(viewport, false, clipX, clipY, out));
  const camera = viewport.camera.model() as Camera;
  placeInWorld(map, point);
  eye.setFromMatrixPosition(camera.matrixWorld);
  seen.set(clipX, clipY, 0.5).unproject(camera).sub(eye);
  const way = (point.z - eye.z) / seen.z;
  if (!(way > 0) || !Number.isFinite(way)) return null;
  const y = eye.y + seen.y * way;
  out.x = eye.x + seen.x * way;
  out.y = flipY ? -y : y;
  out.z = point.z;
  point.x = (out.x - point.x) / map.scale.x;
  point.y = (out.y - point.y) / map.scale.y;
  return map.tileOf(point);
}

/** Whether a painted thing lies under a point of the view (-1 to 1, y upwards). */
export function covers(
  one: Shown,
  viewport: Viewport,
  clipX: number,
  clipY: number,
  flipY: boolean,
): boolean {
  if (one.paint.kind === 'tiles') {
    const { map } = one.paint;
    const tile = one.onScreen ? null : tileUnder(map, viewport, clipX, clipY, flipY, ground);
    return tile !== null && map.reaches(tile.x, tile.y);
  }
  if (viewport.camera.flat || one.onScreen) {
    pointOnPlane(viewport, one.onScreen, clipX, clipY, point);
    return within(one, point.x - one.x, one.y - point.y);
  }
  const camera = viewport.camera.model() as Camera;
  seen.set(one.x, flipY ? -one.y : one.y, one.z).applyMatrix4(camera.matrixWorldInverse);
  if (seen.z >= 0) return false;
  // Where the pointer's ray passes the thing's depth.
  const m = camera.projectionMatrix.elements;
  const x = (-clipX * seen.z - m[8]! * seen.z) / m[0]!;
  const y = (-clipY * seen.z - m[9]! * seen.z) / m[5]!;
  return within(one, x - seen.x, y - seen.y);
}

const within = ({ left, bottom, width, height }: Shown, x: number, y: number) =>
  x >= left && x <= left + width && y >= bottom && y <= bottom + height;
