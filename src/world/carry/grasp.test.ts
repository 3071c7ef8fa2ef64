/*
 * Checks that the two conversions between a thing's place and its grasp undo each other, and that
 * a held thing turns with its bearer.
 */
import { Euler, Vector3 } from 'three';
import { expect, test } from 'vitest';
import { graspOf, heldAt } from './grasp';

test('a thing that was fitted to the hand sits in it the same way, wherever its bearer looks', () => {
  const hand = { x: 3, y: -2, z: 1 };
  const placed = { x: 3.2, y: -2.1, z: 0.9, rx: 0.3, ry: -0.2, rz: 1, size: 1.5 };
  const grasp = graspOf(hand, 0.7, placed);
  const again = heldAt(hand, 0.7, grasp);
  // Angles can be compared one by one only while `ry` stays within a quarter turn; beyond it the
  // same turn comes back as other numbers.
  for (const [name, value] of Object.entries(placed))
    expect(again).toHaveProperty(name, expect.closeTo(value));
  // A quarter further round, what was ahead of the hand is beside it.
  const turned = heldAt(hand, 0.7 + Math.PI / 2, grasp);
  // The offset (0.2, -0.1) becomes (0.1, 0.2).
  expect(turned.x - hand.x).toBeCloseTo(0.1);
  expect(turned.y - hand.y).toBeCloseTo(0.2);
});

test('a hammer held with its head ahead keeps it ahead when its bearer turns', () => {
  // The grasp holds angles negated, so this tips the thing's top by +90 degrees, to (0, -1, 0) at
  // yaw 0.
  const grasp = { x: 0, y: 0, z: 0, rx: -Math.PI / 2, ry: 0, rz: 0, size: 0 };
  for (const yaw of [0, 1, 2.5, -2]) {
    const { rx, ry, rz } = heldAt({ x: 0, y: 0, z: 0 }, yaw, grasp);
    const head = new Vector3(0, 0, 1).applyEuler(new Euler(rx, ry, -rz));
    expect([head.x, head.y, head.z]).toEqual([
      expect.closeTo(Math.sin(yaw)),
      expect.closeTo(-Math.cos(yaw)),
      expect.closeTo(0),
    ]);
  }
});
