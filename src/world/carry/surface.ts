import { Camera, Raycaster, Vector3, type Object3D } from 'three';
import type { Vector } from '../../engine/core';
import type { Client } from '../client/client';
import { isForLooking } from '../control/look-around';
import type { ItemEntity } from '../items/item-entity';

const FAR = 25;
/** One reaches for what lies before one, or beside. */
const SHOULDER = 0.5;
/** How far from the user one can put something, in metres. */
export const ARMS = 3.5;
/** Things that lie this much higher than the point still count as below it. */
const ABOVE = 0.25;
/** Before a wall rather than in it. */
const BEFORE = 0.15;
const DOWN = { x: 0, y: 0, z: -1 };

const aim = new Raycaster();
const fall = new Raycaster();
// Pictures face whoever looks. Seen from above, one lies on the floor that it stands on, and isn't in the way.
fall.camera = new Camera();
const hit = new Vector3();

/** The models of all other things near a point: one may be put on them. */
function others({ things }: Client, { x, y }: Vector, carried: ItemEntity, near: number): Object3D[] {
  return [...things.all].flatMap((thing) => {
    const object = thing.model() as Object3D | null;
    const { translation: at } = thing;
    const isThere = object && thing !== carried && !thing.hidden && !thing.isLifted;
    return isThere && Math.hypot(at.x - x, at.y - y) < near ? [object] : [];
  });
}

/** How high a thing comes to lie that is let go there: on the floor, a table, or another thing. */
export function restingHeight(client: Client, point: Vector, carried: ItemEntity): number {
  const { ground, pose } = client;
  const from = { x: point.x, y: point.y, z: point.z + ABOVE };
  const free = ground.clear(from, DOWN, FAR);
  // Round things may have a hole in their middle.
  fall.ray.origin.set(from.x + 0.01, from.y + 0.01, from.z);
  fall.ray.direction.set(0, 0, -1);
  const [thing] = fall.intersectObjects(others(client, from, carried, 4));
  const floor = ground.under(from.x, from.y, from.z - 1)?.z ?? ground.under(from.x, from.y, pose.at.z)?.z;
  return Math.max(free < FAR ? from.z - free : -Infinity, thing?.point.z ?? -Infinity, floor ?? pose.at.z);
}

/** What lies under the pointer, other than the thing that is carried: where one could put it. */
export function pointedAt(client: Client, carried: ItemEntity): Vector | undefined {
  const { display, ground, pose } = client;
  if (!display.picker.aim(aim)) return undefined;
  const { origin, direction } = aim.ray;
  // What stands between the camera and the user, who is looked at from behind, isn't meant.
  const behind = Math.hypot(origin.x - pose.at.x, origin.y - pose.at.y);
  aim.ray.at(Math.max(0, behind - SHOULDER), origin);
  const [thing] = aim.intersectObjects(others(client, pose.at, carried, FAR / 2));
  const far = Math.min(ground.clear(origin, direction, FAR), thing?.distance ?? FAR);
  const { x, y, z } = aim.ray.at(Math.max(0, far - BEFORE * Math.hypot(direction.x, direction.y)), hit);
  return { x, y, z };
}

/** Where a thing goes that the pointer leads: onto what lies there, as far as the arms reach. */
export function placeUnderPointer(client: Client, carried: ItemEntity): Vector | undefined {
  const { pose } = client;
  const point = pointedAt(client, carried);
  if (!point) return undefined;
  const away = Math.hypot(point.x - pose.at.x, point.y - pose.at.y);
  if (away > ARMS) {
    point.x = pose.at.x + ((point.x - pose.at.x) * ARMS) / away;
    point.y = pose.at.y + ((point.y - pose.at.y) * ARMS) / away;
    point.z = pose.at.z + 1.2;
  }
  return { ...point, z: restingHeight(client, point, carried) };
}

/** A point so far along the pointer's ray: where things hang that are held by a hand, or in a picture. */
export function alongRay({ display }: Client, far: number): Vector | undefined {
  if (!display.picker.aim(aim)) return undefined;
  const { x, y, z } = aim.ray.at(far, hit);
  return { x, y, z };
}

export function distanceAlongRay({ display }: Client, { place }: ItemEntity): number {
  display.picker.aim(aim);
  return hit.set(place.x, place.y, place.z).distanceTo(aim.ray.origin);
}

/** Whether the user can reach it from where they stand. */
export function isInReach({ pose: { at }, room }: Client, { place }: ItemEntity): boolean {
  return isForLooking(room) || Math.hypot(place.x - at.x, place.y - at.y) < ARMS;
}
