import opentype from 'opentype.js';
import { expect, it } from 'vitest';
import { distances } from './distance';
import { outline } from './outline';

/** A square of ten with a square hole in its middle, drawn as fonts draw them. */
function frame() {
  const path = new opentype.Path();
  const ring = (corners: [number, number][]) => {
    corners.forEach(([x, y], i) => (i ? path.lineTo(x, y) : path.moveTo(x, y)));
    path.closePath();
  };
  ring([[0, 0], [10, 0], [10, 10], [0, 10]]); // prettier-ignore
  ring([[3, 3], [3, 7], [7, 7], [7, 3]]); // prettier-ignore
  return outline(path);
}

const seen = (x: number, y: number) => distances(frame(), x, y).sort((a, b) => a - b)[1];

it.each([
  ['in the frame', 1, 5, 1],
  ['in the hole', 5, 4, -1],
  ['outside', -2, 5, -2],
  // A plain distance would be 1.41 here, and the corner would come out round.
  ['beyond a corner', -1, -1, -1],
  ['within a corner', 0.5, 0.5, 0.5],
])('measures from the outline %s', (_, x, y, distance) => {
  expect(seen(x, y)).toBeCloseTo(distance, 5);
});
