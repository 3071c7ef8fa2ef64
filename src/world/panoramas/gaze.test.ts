import { expect, test } from 'vitest';
import { spread, withinSight } from './gaze';

const sight = { yaw: 3, pitch: 0.1, aside: 0.8, upwards: 0.5 };

test.each([
  ['before the user', { yaw: 2.6, pitch: 0.2 }, { yaw: 2.6, pitch: 0.2 }],
  ['to the left, the short way round', { yaw: -2, pitch: 0.2 }, { yaw: 3.8, pitch: 0.2, side: 'left' }],
  ['at the feet', { yaw: 3, pitch: -1.2 }, { yaw: 3, pitch: -0.4, side: 'below' }],
])('what is %s', (_where, wanted, shown) => {
  const { yaw, pitch, side } = withinSight(wanted, sight);
  expect({ side, yaw: +yaw.toFixed(6), pitch: +pitch.toFixed(6) }).toEqual(shown);
});

test('signs at the same place are stacked', () => {
  const box = (x: number, y: number) => ({ x, y, width: 100, height: 40 });
  const boxes = [box(50, 300), box(50, 300), box(60, 290), box(400, 300)];
  spread(boxes, 5);
  expect(boxes.map(({ y }) => y)).toEqual([300, 255, 210, 300]);
});
