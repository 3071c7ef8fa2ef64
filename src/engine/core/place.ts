import type { Entity } from './entity';
import { toScreen } from './ground';
import type { Vector } from './vector';

/**
 * Where an entity stands in its scene, through all its parents' places and scales. Turned parents don't turn
 * their children here; whoever needs that asks the 3D object, which knows.
 */
export function placeInWorld(entity: Entity, out: Vector): Vector {
  out.x = entity.translation.x;
  out.y = entity.translation.y;
  out.z = entity.translation.z;
  for (let above = entity.parent; above; above = above.parent) {
    out.x = above.translation.x + out.x * above.scale.x;
    out.y = above.translation.y + out.y * above.scale.y;
    out.z = above.translation.z + out.z * above.scale.z;
  }
  return out;
}

/**
 * Where an entity of a flat world is seen, y downwards: what stands on isometric ground is projected on the
 * way, and height goes up the screen.
 */
export function placeOnScreen(entity: Entity, out: Vector): Vector {
  let x = 0;
  let y = 0;
  for (let at: Entity | null = entity; at; at = at.parent) {
    const { translation, scale } = at;
    toScreen(translation, at.parent?.isometricMounts ?? false, out);
    x = out.x + x * scale.x;
    y = out.y + y * scale.y;
  }
  out.x = x;
  out.y = y;
  out.z = 0;
  return out;
}
