/*
 * Steps a sheet of four by two cells through unequal times and checks the cell and texture offset
 * after each.
 */
import { Texture } from 'three';
import { expect, test } from 'vitest';
import { SheetAnimator } from './sheet-animator';

test('a sheet plays line by line from the top, begins anew, and keeps its pace over long steps', () => {
  const texture = new Texture();
  const sheet = new SheetAnimator(texture, 4, 2);
  const shown = [0, 100, 1, 299, 250, 150, 1].map((milliseconds) => {
    sheet.animate(milliseconds);
    return [sheet.currentFrame, texture.offset.x, texture.offset.y];
  });
  // The 299 meets 1 left over: ceil(300 / 100) - 1 = 2 cells on, from 1 to 3.
  expect(shown).toEqual([
    [0, 0, 0.5],
    [0, 0, 0.5],
    [1, 0.25, 0.5],
    [3, 0.75, 0.5],
    [6, 0.5, 0],
    [7, 0.75, 0],
    [0, 0, 0.5],
  ]);
});
