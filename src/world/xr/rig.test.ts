/*
 * Checks the arithmetic that lays a user's real room, with y up, into the world, with z up. The
 * rig cases begin a rig from a head position and place it, since only placing rewrites the matrix
 * that carries room points into the world.
 */
import { Euler, Quaternion, Vector3 } from 'three';
import { expect, test } from 'vitest';
import { forward } from '../control/yaw';
import { headingOf, Rig } from './rig';

const at = { x: 4, y: -2, z: 1 };
const head = new Vector3(0.5, 1.7, 0.8);
const looking = (yaw: number, pitch = 0) => new Quaternion().setFromEuler(new Euler(pitch, yaw, 0, 'YXZ'));
const flat = (a: Vector3, b: { x: number; y: number }) => Math.hypot(a.x - b.x, a.y - b.y);

test('a heading is the same whether one looks ahead, at the feet or at the sky', () => {
  // At -1.6, just past straight down, the forward vector already points backwards; the head's up
  // vector keeps the heading at 0.7.
  for (const pitch of [0, -1.5, -1.6, 1.5]) expect(headingOf(looking(0.7, pitch))).toBeCloseTo(0.7);
});

test.each([0, 1, -2.5])('the eyes are over the own figure and look along yaw %d', (yaw) => {
  const rig = new Rig();
  rig.begin(head, 0.7, yaw);
  rig.place(at);
  const eyes = rig.space.localToWorld(head.clone());
  expect(eyes.toArray()).toEqual([at.x, at.y, at.z + 1.7].map((value) => expect.closeTo(value)));
  const ahead = new Vector3(0, 0, -1).applyQuaternion(looking(0.7)).applyQuaternion(rig.space.quaternion);
  expect(flat(ahead, forward(yaw, { x: 0, y: 0, z: 0 }))).toBeCloseTo(0);
});

test('a turn leaves the head where it is, also when the user leans', () => {
  const rig = new Rig();
  rig.begin(head, 0, 2);
  const leaning = new Vector3(0.7, 1.6, 0.5);
  rig.place(at);
  const before = rig.space.localToWorld(leaning.clone());
  const lean = rig.lean(leaning, { x: 0, y: 0, z: 0 });
  expect(flat(before, { x: at.x + lean.x, y: at.y + lean.y })).toBeCloseTo(0);
  rig.turn(0.8, leaning);
  // Turning changes only the stored feet and angle, so the room must be placed again before
  // measuring.
  rig.place(at);
  expect(rig.space.localToWorld(leaning.clone()).distanceTo(before)).toBeCloseTo(0);
  expect(rig.yawOf(0)).toBeCloseTo(2.8);
});

test('who sits on a real chair stands in the world, and sees from lower where that is asked for', () => {
  const rig = new Rig();
  const low = new Vector3(0, 1.1, 0);
  const eyes = (height?: number) => {
    rig.place(at, height);
    return rig.space.localToWorld(low.clone()).z - at.z;
  };
  rig.begin(low, 0, 0);
  // Eyes at 1.1 are under the 1.3 limit, so the room is lifted by 0.5.
  expect(eyes()).toBeCloseTo(1.6);
  expect(eyes(1.2)).toBeCloseTo(1.2);
});
