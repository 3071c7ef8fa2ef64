/*
 * Checks `wayToSeat` against a floor that ends before the seat.
 */
import { expect, test } from 'vitest';
import { openGround, type Ground } from '../client/ground';
import { wayToSeat } from './seats';

/** Floor up to x = 0, and a bench along its edge. */
const ground: Ground = {
  ...openGround,
  under: (x) => (x <= 0 ? { z: 0, space: 0 } : undefined),
};
const from = { x: -5, y: 0, z: 0 };

test('one walks to the free side of a seat, and to none that is out of reach', () => {
  // Faces +x, away from the floor: at 0.5 only the stand behind, x = -0.1, has footing.
  const seat = { x: 0.4, y: 0, z: 0.46, yaw: Math.PI / 2 };
  const way = wayToSeat(ground, from, seat);
  expect(way).toHaveLength(2);
  expect(way[0]!.x).toBeLessThanOrEqual(0);
  expect(way[1]).toBe(seat);
  // Even the reach of 1.1 ends at x = 0.9.
  expect(wayToSeat(ground, from, { ...seat, x: 2 })).toEqual([]);
});
