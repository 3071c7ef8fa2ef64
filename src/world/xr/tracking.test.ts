/*
 * Plays rows of poses to a Tracking and notes in which steps it tells of a loss or a return.
 */
import { expect, test } from 'vitest';
import { Tracking } from './tracking';

const POSES = { s: { emulatedPosition: false }, g: { emulatedPosition: true }, '-': undefined };

// A letter for each 400 ms: seen, guessed, or nothing at all.
test.each([
  ['for a moment', 's-ss', [], [2]],
  ['without a picture, which comes back', 's---ss', [4], [4]],
  ['with a guessed place', 'sgggs', [3, 4], [4]],
  ['before it has ever found them', '---ss', [], []],
  ['that never knows a place', 'ggggg', [], []],
])('a headset loses its user: %s', (_name, steps, told, back) => {
  const tracking = new Tracking();
  const found = { told: [] as number[], back: [] as number[] };
  // In `sgggs` the loss starts at 400 ms. Step 2 is 400 ms into it, and step 3, with 800 ms, is
  // the first past 700.
  [...steps].forEach((letter, at) => {
    tracking.step(POSES[letter as keyof typeof POSES], at * 400);
    if (tracking.isToBeTold) found.told.push(at);
    if (tracking.isBack) found.back.push(at);
  });
  expect(found).toEqual({ told, back });
});
