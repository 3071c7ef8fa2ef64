import type { Entity } from './entity';
import { toScreen } from './ground';
import type { Vector } from './vector';

/**
 * Takes a point on an entity to the scene, through all parents' places and scales.
 *
 * @param out The point; changed and returned.
 */
export function pointInWorld(on: Entity | null, out: Vector): Vector {
  for (let at = on; at; at = at.parent) {
    out.x = at.translation.x + out.x * at.scale.x;
    out.y = at.translation.y + out.y * at.scale.y;
    out.z = at.translation.z + out.z * at.scale.z;
  }
  return out;
}

/**
 * Where an entity stands in its scene. Turned parents don't turn their children here; whoever needs that asks
 * the 3D object, which knows.
 *
 * @param out Is filled and returned, so that no step makes new objects.
 * @example
 * const { x, y } = placeInWorld(cat, vector());
 */
export function placeInWorld({ translation, parent }: Entity, out: Vector): Vector {
  out.x = translation.x;
  out.y = translation.y;
  out.z = translation.z;
  return pointInWorld(parent, out);
}

/**
 * Where a point on an entity of a flat world is seen, y downwards: what stands on isometric ground is projected
 * on the way, and height goes up the screen.
 */
export function pointOnScreen(on: Entity, out: Vector): Vector {
  toScreen(out, on.isometricMounts, out);
  let { x, y } = out;
  for (let at: Entity | null = on; at; at = at.parent) {
    toScreen(at.translation, at.parent?.isometricMounts ?? false, out);
    x = out.x + x * at.scale.x;
    y = out.y + y * at.scale.y;
  }
  out.x = x;
  out.y = y;
  out.z = 0;
  return out;
}

/** Where an entity of a flat world is seen. */
export function placeOnScreen(entity: Entity, out: Vector): Vector {
  out.x = out.y = out.z = 0;
  return pointOnScreen(entity, out);
}
