import { readParam } from '../../model/actions';
import type { Seat } from '../client/ground';
import type { Triggerable } from './registry';

/** The place to sit that a thing offers: its first click action of that kind tells how far it lies off the thing. */
export function seatOf({ triggers, place, rotation }: Triggerable): Seat | undefined {
  const action = triggers.onClick?.find(({ kind }) => kind === 'sittable');
  if (!action || !place) return undefined;
  const { dx, dy, dz } = readParam('sittable', action.param);
  return { x: place.x + dx, y: place.y + dy, z: place.z + dz, yaw: -(rotation?.z ?? 0) };
}
