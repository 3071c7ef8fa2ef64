/*
 * Checks poseIn against a drawn figure whose measures can be worked out by hand, first upright,
 * then cut off as if sitting, then empty.
 */
import { expect, test } from 'vitest';
import { poseIn } from './figure-fit';

const size = { width: 40, height: 120 };
/** A head on a trunk with arms that reach to one side. */
const figure = (x: number, y: number) => {
  const head = y >= 10 && y < 26 && x >= 12 && x < 22;
  const body = y >= 26 && y < 110 && x >= 8 && x < 36;
  return head || body ? 255 : 0;
};

// The figure is 100 rows high, so the head is 100 × 0.165 = 16.5. Its columns 12 to 21 average
// 16.5, and half a pixel more gives 17.
test('the head is found where it is, not in the middle of all', () => {
  const pose = poseIn(figure, size)!;
  expect(pose).toMatchObject({ top: 10, bottom: 110, width: 28, crown: 10 });
  expect(pose.x).toBeCloseTo(17, 0);
  expect(pose.head).toBeCloseTo(16.5);
});

test('who sits keeps the size of their head, and an empty pose has nobody in it', () => {
  const sitting = (x: number, y: number) => (y < 60 ? figure(x, y) : 0);
  expect(poseIn(sitting, size, { head: 16.5, crown: 10 })!.head).toBe(16.5);
  expect(poseIn(() => 0, size)).toBeUndefined();
});
