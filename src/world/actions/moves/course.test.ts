/*
 * Checks the places and turns that a course gives before, between, at and after its stops, and
 * when it counts as a round.
 */
import { expect, it } from 'vitest';
import { Course, type Stop } from './course';
import type { ThingPose } from './pose';

const at = (x: number): ThingPose => ({
  place: { x, y: 0, z: 0 },
  turn: { x: 0, y: 0, z: x / 10 },
  size: { x: 1, y: 1, z: 1 },
});
const stop = (time: number, x: number, ease: Stop['ease'] = 'linear'): Stop => ({ time, pose: at(x), ease });

it('goes from stop to stop in the order of their times, each in its own manner', () => {
  const course = new Course(at(0), [stop(3, 10, 'easeIn'), stop(1, 2)]);
  // At 2 seconds, half the time from 1 to 3 has passed; easeIn makes that a quarter, so x is 2 + 8
  // × 0.25 = 4.
  expect([-1, 0.5, 1, 2, 3, 9].map((time) => course.at(time).place.x)).toEqual([0, 1, 2, 4, 10, 10]);
  expect(course.at(0.5).turn.z).toBeCloseTo(0.1);
  expect(course.isRound).toBe(false);
});

it('several stops at once are no fault, and a way back is a round', () => {
  const course = new Course(at(5), [stop(0, 1), stop(2, 3), stop(2, 7), stop(4, 1)]);
  // At exactly 2 both stops there are over, so the later one in the list, 7, counts.
  expect([0, 1, 2, 4].map((time) => course.at(time).place.x)).toEqual([1, 2, 7, 1]);
  expect(course.isRound).toBe(true);
});
