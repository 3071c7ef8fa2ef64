/*
 * Checks the size and place of one board in a straight and an isometric room.
 */
import { expect, it } from 'vitest';
import { boardPlace } from './boards';

it('lays boards where stored rooms expect them', () => {
  const board = { x: 0, y: 1, x0: 2, y0: 0, x1: 3, y1: 2 };
  const straight = boardPlace(board, { tileSize: 128, nonisometric: true });
  expect(straight).toEqual({ width: 128, height: 256, x: 64, y: 256 });
  const isometric = boardPlace(board, { tileSize: 128 });
  // Here y is 2 * 128 + 256 * 1.
  expect(isometric).toEqual({ width: 256, height: 512, x: 128, y: 512 });
});
