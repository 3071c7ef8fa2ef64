import type { Tile } from '../../../engine/core';
import { covers, type GridRectangle } from '../../../model/room';

export type Box = Pick<GridRectangle, 'x' | 'y' | 'w' | 'h'>;

/** The tiles between two corners, whichever way the pointer was drawn. */
export const boxBetween = (one: Tile, other: Tile): Box => ({
  x: Math.min(one.x, other.x),
  y: Math.min(one.y, other.y),
  w: Math.abs(one.x - other.x) + 1,
  h: Math.abs(one.y - other.y) + 1,
});

/** Lays a value on all tiles of a box, in place of whatever lay there. */
export function painted(grid: readonly GridRectangle[], box: Box, v: number): GridRectangle[] {
  const under = grid.find((one) => covers(one, box.x, box.y));
  const isThere = under?.v === v && covers(under, box.x + box.w - 1, box.y + box.h - 1);
  return isThere ? [...grid] : [...erased(grid, box), { ...box, v }];
}

/** Takes the tiles of a box out of a grid. What reaches beyond it stays, in up to four parts. */
export const erased = (grid: readonly GridRectangle[], box: Box): GridRectangle[] =>
  grid.flatMap((rectangle) => outside(rectangle, box));

function outside(rectangle: GridRectangle, box: Box): GridRectangle[] {
  const [right, bottom] = [rectangle.x + rectangle.w, rectangle.y + rectangle.h];
  const [left, top] = [Math.max(rectangle.x, box.x), Math.max(rectangle.y, box.y)];
  const [end, low] = [Math.min(right, box.x + box.w), Math.min(bottom, box.y + box.h)];
  if (left >= end || top >= low) return [rectangle];
  const { x, y } = rectangle;
  return [
    { ...rectangle, h: top - y },
    { ...rectangle, y: low, h: bottom - low },
    { ...rectangle, y: top, w: left - x, h: low - top },
    { ...rectangle, x: end, y: top, w: right - end, h: low - top },
  ].filter((part) => part.w > 0 && part.h > 0);
}

/** Fast strokes skip tiles: all those between two places of the pointer, with the last and without the first. */
export function stroke(from: Tile, to: Tile): Tile[] {
  const steps = Math.max(Math.abs(to.x - from.x), Math.abs(to.y - from.y));
  return Array.from({ length: steps }, (_, step) => {
    const part = (step + 1) / steps;
    return {
      x: Math.round(from.x + (to.x - from.x) * part),
      y: Math.round(from.y + (to.y - from.y) * part),
    };
  });
}
