/*
 * Pins the measures that segmentsOf gives for a wheel 500 pixels wide, with wedges and without.
 */
import { expect, test } from 'vitest';
import { segmentsOf } from './segments';

test('a wheel of twelve is drawn as wedges that follow each other against the clock', () => {
  const { top, right, label, fontSize, turned } = segmentsOf(500, 12, -90);
  // Each of twelve options takes 30 degrees: 30 * 12 - 90 - 15 is 255 for the first, and 30 * 1 -
  // 90 - 15 is -75 for the last.
  expect([turned(0), turned(11)]).toEqual([255, -75]);
  expect(top).toBe(501.25);
  expect(right).toBeCloseTo(288.68);
  expect(label).toMatchObject({ height: 65, y: -125, turned: 105, indent: 25 });
  expect(label.x).toBeCloseTo(66.95);
  expect(fontSize).toBe(15);
});

test.each([1, 2, 3, 4])(
  'with %i options nothing is cut into wedges, and the colours fill the ring',
  (count) => {
    const { isWedge, share, first } = segmentsOf(500, count, -90);
    expect(isWedge).toBe(false);
    expect(share(0)).toBe(`${360 - 360 / count}deg 360deg`);
    // The first option ends up around the pointer, at the left.
    expect((first + 360 - 180 / count + 360) % 360).toBe(270);
  },
);
