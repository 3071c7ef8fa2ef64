/*
 * Tries the rows of names with boxes of 100 by 20 pixels, without a camera.
 */
import { expect, it } from 'vitest';
import type { Label } from './label';
import { Layout } from './layout';

const at = (x: number, y: number) => ({ box: { x, y, width: 100, height: 20 }, row: 0 }) as Label;

// The third name covers only 10 of 100 pixels, less than the 15 allowed. The fourth meets the
// first below and the second above.
it('puts names above each other where they would overlap, and hides those without a row', () => {
  const layout = new Layout();
  layout.begin();
  const names = [at(0, 0), at(30, 4), at(90, 0), at(10, 2)];
  const shown = names.map((name) => layout.claim(name, 2));
  expect(shown).toEqual([true, true, true, false]);
  expect(names.map(({ row }) => row)).toEqual([0, 1, 0, 0]);
});

it('leaves a name up that would only just fit below', () => {
  const layout = new Layout();
  layout.begin();
  const [first, second] = [at(0, 0), at(95, 0)];
  // Coming down needs a gap of 15 pixels, but here 5 overlap.
  second.row = 1;
  layout.claim(first, 2);
  layout.claim(second, 2);
  expect(second.row).toBe(1);
});

it('moves no name up onto a card', () => {
  const layout = new Layout();
  layout.begin([{ x: 20, y: 22, width: 60, height: 40 }]);
  expect([at(0, 0), at(30, 4), at(90, 0)].map((name) => layout.claim(name, 2))).toEqual([true, false, true]);
});
