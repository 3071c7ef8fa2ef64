/*
 * Tries wayOut on plain boxes, with its default isOpen, so that overlaps alone decide.
 */
import { Box3, Vector3 } from 'three';
import { expect, test } from 'vitest';
import { wayOut } from './step-aside';

const box = (x: number, width: number, z = 0, height = 1) =>
  new Box3().setFromCenterAndSize(new Vector3(x, 0, z + height / 2), new Vector3(width, 1, height));
const east = new Vector3(1, 0, 0);

test.each([
  ['stays where it is free', box(0, 1), [box(3, 1)], 0],
  ['goes as far as the other one is wide', box(0, 1), [box(0.5, 4)], -2.25],
  ['passes a whole row', box(0, 1), [box(0, 2), box(2, 2), box(-4, 6)], 3.75],
  ['stands on a carpet', box(0, 1), [box(0, 4, 0, 0.02)], 0],
])('something new %s', (_, made, others, by) => {
  const way = wayOut(made, others, east)!;
  // To the next step of the search.
  expect(Math.abs(way.x - by)).toBeLessThan(0.3);
});
