import type { Client } from '../client/client';

/** Above the floor, where walls stand. */
export const WAIST = 1;
const SIDES = [
  { x: 1, y: 0, z: 0 },
  { x: -1, y: 0, z: 0 },
  { x: 0, y: 1, z: 0 },
  { x: 0, y: -1, z: 0 },
];

/** There is a floor, and no wall between it and the user. Pictures have neither. */
export function isOpen({ ground, pose: { at } }: Client, { x, y }: { x: number; y: number }): boolean {
  // Whoever stands in a thing has the floor beneath it.
  if (!(ground.floor?.(at.x, at.y, at.z) ?? ground.under(at.x, at.y, at.z))) return true;
  const [dx, dy] = [x - at.x, y - at.y];
  const far = Math.hypot(dx, dy);
  const way = { x: dx / (far || 1), y: dy / (far || 1), z: 0 };
  const open = ground.clear({ x: at.x, y: at.y, z: at.z + WAIST }, way, far, true);
  return open >= far && ground.under(x, y, at.z) !== undefined;
}

/** Something so wide stands there without reaching into a wall. On tiles a thing has its own. */
export function hasRoom(client: Client, place: { x: number; y: number }, width: number): boolean {
  const { flat, ground, pose } = client;
  if (!isOpen(client, place)) return false;
  const waist = { x: place.x, y: place.y, z: pose.at.z + WAIST };
  return Boolean(flat) || SIDES.every((side) => ground.clear(waist, side, width / 2, true) >= width / 2);
}
