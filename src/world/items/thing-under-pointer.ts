import { Vector3, type Ray } from 'three';
import type { Client } from '../client/client';
import { BaseItem } from './base-item';
import { ItemEntity } from './item-entity';

/** A thing is hidden by a wall this much nearer than it. */
const THICKNESS = 0.6;
/** Nobody hits a ladder's rung or a lever's rod: so far around them, in metres, one means them as well. */
const THIN = 0.35;

interface Found {
  thing: ItemEntity;
  far: number;
}

/** The nearest thing that does something, if only for the pointer, and that nothing hides. */
export function thingUnderPointer({ display, ground, things }: Client): ItemEntity | undefined {
  const { picker } = display;
  const { pick } = picker;
  const { ray } = picker.raycaster;
  const picked = pick?.entity instanceof ItemEntity && answers(pick.entity) ? pick.entity : undefined;
  const found = picked
    ? { thing: picked, far: pick!.hit.distance }
    : nearlyHit(things.all, ray, pick?.hit.distance);
  if (!found) return undefined;
  return ground.clear(ray.origin, ray.direction, found.far, true) > found.far - THICKNESS
    ? found.thing
    : undefined;
}

const answers = (thing: ItemEntity) =>
  !thing.isLifted && (thing.isUseful || Boolean(thing.triggers.onOver?.length));

const point = new Vector3();

/** What one takes hold of is often thin. */
function nearlyHit(things: Iterable<ItemEntity>, ray: Ray, before = Infinity): Found | undefined {
  let found: Found | undefined;
  for (const thing of things) {
    if (!(thing instanceof BaseItem) || !thing.triggers.onGrab?.length || thing.hidden || thing.isLifted)
      continue;
    const { around } = thing;
    if (around.isEmpty() || !ray.intersectBox(around, point)) continue;
    const far = point.distanceTo(ray.origin);
    if (far < Math.min(before + THIN, found?.far ?? Infinity)) found = { thing, far };
  }
  return found;
}
