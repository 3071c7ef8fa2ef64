import { Raycaster } from 'three';
import type { Vector } from '../../engine/core';
import type { Client } from '../client/client';
import type { Ground, Seat } from '../client/ground';

/** A click this near to a seat means the seat. */
const SEAT_REACH = 0.6;
const FAR = 60;
const STEP = 0.25;

export interface Target {
  point: Vector;
  seat?: Seat;
  /** From the eye or hand. */
  far: number;
}

const ray = new Raycaster();

/** The ground or seat that the pointer is on. Walks along the ray, since the ground may be hidden under things. */
export function targetUnderPointer(client: Client): Target | undefined {
  client.display.picker.aim(ray);
  const { origin, direction } = ray.ray;
  const free = client.ground.clear(origin, direction, FAR, true);
  const seat = client.ground.seats.find((each) => nearRay(each, free + 0.8));
  if (seat) return { point: seat, seat, far: place.set(seat.x, seat.y, seat.z).distanceTo(origin) };
  if (client.display.picker.hand && client.ground.meet) return floorMet(client.ground, free);
  for (let far = 0; far < Math.min(FAR, free + 0.3); far += STEP) {
    const { x, y, z } = ray.ray.at(far, point);
    const footing = client.ground.under(x, y, z - 0.5);
    if (footing && Math.abs(footing.z - z) <= STEP) return { point: { x, y, z: footing.z }, far };
  }
  return undefined;
}

const point = ray.ray.origin.clone();
const place = ray.ray.origin.clone();

/** A hand asks in every picture, and its ray is seen: that ends just where it meets the floor. */
function floorMet(ground: Ground, free: number): Target | undefined {
  const { origin, direction } = ray.ray;
  const met = ground.meet?.(origin, direction, Math.min(FAR, free + 0.3));
  if (!met || !ground.under(met.x, met.y, met.z)) return undefined;
  return { point: { x: met.x, y: met.y, z: met.z }, far: origin.distanceTo(met) };
}

function nearRay(seat: Seat, free: number): boolean {
  place.set(seat.x, seat.y, seat.z);
  return place.distanceTo(ray.ray.origin) < free && ray.ray.distanceToPoint(place) < SEAT_REACH / 2;
}
