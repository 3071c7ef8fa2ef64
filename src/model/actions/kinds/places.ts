import { inRange } from '../ranges';
import type { ActionParam } from '../types';

/** Where someone sits, relative to the item. */
export interface SittableParam {
  dx: number;
  dy: number;
  dz: number;
}

export function readSittable({ dx, dy, dz }: ActionParam): SittableParam {
  return { dx: inRange(dx, 0), dy: inRange(dy, 0), dz: inRange(dz, 0) };
}

/** A voice-chat area, or a walkable plane. */
export interface AreaParam {
  muted: boolean;
}

export function readArea({ muted }: ActionParam): AreaParam {
  return { muted: Boolean(muted) };
}

export interface TeleportParam {
  space: string | number;
}

export function readTeleport({ space }: ActionParam): TeleportParam {
  return { space: typeof space === 'number' ? space : String(space ?? '') };
}
