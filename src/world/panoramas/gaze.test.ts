/*
 * Pins down how directions are held within a view, how far a cut way turns the user, and how
 * overlapping boxes stack.
 */
import { expect, test } from 'vitest';
import { spread, turnToWhole, withinSight } from './gaze';

/**
 * The view spans yaw 2.2 to 3.8 and pitch -0.4 to 0.6.
 */
const sight = { yaw: 3, pitch: 0.1, aside: 0.8, upwards: 0.5 };

test.each([
  ['before the user', { yaw: 2.6, pitch: 0.2 }, { yaw: 2.6, pitch: 0.2 }],
  ['to the left, the short way round', { yaw: -2, pitch: 0.2 }, { yaw: 3.8, pitch: 0.2, side: 'left' }],
  ['at the feet', { yaw: 3, pitch: -1.2 }, { yaw: 3, pitch: -0.4, side: 'below' }],
])('what is %s', (_where, wanted, shown) => {
  const { yaw, pitch, side } = withinSight(wanted, sight);
  expect({ side, yaw: +yaw.toFixed(6), pitch: +pitch.toFixed(6) }).toEqual(shown);
});

// Positive turns go left. In the second case the ways lack 0.2 on the right and 0.4 on the left,
// and the smaller turn wins.
test.each([
  ['half out on the left', [{ yaw: 3.8, half: 0.2 }], 0.2],
  [
    'half out on the right, beside one that needs more',
    [
      { yaw: 2.15, half: 0.15 },
      { yaw: 3.9, half: 0.3 },
    ],
    -0.2,
  ],
  ['whole', [{ yaw: 3.5, half: 0.2 }], 0],
  ['beside the view', [{ yaw: -2, half: 0.2 }], 0],
  ['wider than the view', [{ yaw: 3.1, half: 0.9 }], 0],
])('the user turns for a way that is %s', (_how, ways, expected) => {
  expect(turnToWhole(ways, sight)).toBeCloseTo(expected);
});

test('signs at the same place are stacked', () => {
  const box = (x: number, y: number) => ({ x, y, width: 100, height: 40 });
  const boxes = [box(50, 300), box(50, 300), box(60, 290), box(400, 300)];
  // The third box first clears the one at 300, landing on 255, then clears that one too and ends
  // at 210.
  spread(boxes, 5);
  expect(boxes.map(({ y }) => y)).toEqual([300, 255, 210, 300]);
});
