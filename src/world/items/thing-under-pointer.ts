import type { Client } from '../client/client';
import { ItemEntity } from './item-entity';

/** A thing is hidden by a wall this much nearer than it. */
const THICKNESS = 0.6;

/** The nearest thing that does something and that nothing hides. */
export function thingUnderPointer({ display, ground }: Client): ItemEntity | undefined {
  const { picker } = display;
  const { pick } = picker;
  if (!(pick?.entity instanceof ItemEntity) || !pick.entity.isUseful) return undefined;
  const { origin, direction } = picker.raycaster.ray;
  const far = pick.hit.distance;
  return ground.clear(origin, direction, far, true) > far - THICKNESS ? pick.entity : undefined;
}
