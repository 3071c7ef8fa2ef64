/*
 * Feeds made-up controllers to Sticks and checks walking, turning in steps, and the telling of
 * bare hands. Tests keep one Sticks over several reads, because a turn depends on what the read
 * before left behind.
 */
import { expect, test } from 'vitest';
import { Sticks, type Controller } from './sticks';

/**
 * The position goes into axes 2 and 3, which `read` prefers to the touchpad's 0 and 1.
 */
const controller = (handedness: XRHandedness, x: number, y: number): Controller => ({
  handedness,
  gamepad: {
    mapping: 'xr-standard',
    axes: [0, 0, x, y],
    buttons: [] as GamepadButton[],
  } as unknown as Gamepad,
});

test('the left stick walks in all directions, and neither answers to a resting thumb', () => {
  const sticks = new Sticks();
  expect(sticks.read([controller('left', 0.9, -0.5), controller('right', 0.1, 0.1)])).toBe(0);
  expect(sticks.push).toEqual({ x: 0.9, y: 0.5 });
  sticks.read([controller('left', 0.1, 0.1)]);
  expect(sticks.push).toEqual({ x: 0, y: 0 });
});

test('a push of the right stick turns once, and to the side to which it was pushed', () => {
  const sticks = new Sticks();
  // 0.5 is still above 0.4, so the second 0.9 belongs to the first push. Only the 0 ends it, and
  // -0.9 can turn again.
  const turns = [0.9, 1, 0.5, 0.9, 0, -0.9].map((x) => Math.sign(sticks.read([controller('right', x, 0)])));
  expect(turns).toEqual([-1, 0, 0, 0, 0, 1]);
});

test('hands with nothing in them are told from controllers, and from somebody who only looks', () => {
  const sticks = new Sticks();
  const bare = (handedness: XRHandedness): Controller => ({ handedness, gamepad: undefined });
  const seen = [[], [bare('none')], [bare('left')], [bare('left'), controller('right', 0, 0)]].map(
    (hands) => {
      sticks.read(hands);
      return sticks.bareHands;
    },
  );
  expect(seen).toEqual([false, false, true, false]);
});
