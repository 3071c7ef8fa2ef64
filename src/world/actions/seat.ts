import { readParam, type ItemAction } from '../../model/actions';
import { SEAT_HEIGHT, type Seat } from '../client/ground';
import type { Triggerable } from './registry';

const isSeat = ({ kind }: Pick<ItemAction, 'kind'>) => kind === 'sittable';

/**
 * The place to sit that a thing offers: its first click action of that kind tells how far it lies off the thing. Who sits
 * down by coming near does so on the thing itself. Where nobody has said how high the seat is, feet touch the floor.
 */
export function seatOf({ triggers, place, rotation }: Triggerable): Seat | undefined {
  const clicked = triggers.onClick?.find(isSeat);
  if (!place || !(clicked || triggers.onClose?.some(isSeat))) return undefined;
  const { dx, dy, dz } = clicked ? readParam('sittable', clicked.param) : { dx: 0, dy: 0, dz: 0 };
  return { x: place.x + dx, y: place.y + dy, z: place.z + (dz || SEAT_HEIGHT), yaw: -(rotation?.z ?? 0) };
}
