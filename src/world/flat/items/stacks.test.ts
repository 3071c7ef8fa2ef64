/*
 * Checks the height at which a thing comes to stand on a tile that others may take up.
 */
import { expect, it } from 'vitest';
import { stackHeight, type Footprint } from './stacks';

const table: Footprint = { x: 10, y: 10, width: 3, depth: 1, height: 2 };
const cup: Footprint = { x: 11, y: 10, width: 1, depth: 1, height: 0.5 };

// The cup comes last in the list, so it wins over the higher table.
it.each<[string, { x: number; y: number }, number]>([
  ['in the middle of a table', { x: 10, y: 10 }, 2.01],
  ['on its edge', { x: 9, y: 10 }, 2.01],
  ['beside it', { x: 8, y: 10 }, 0],
  ['before it', { x: 10, y: 11 }, 0],
  ['on what stands on the table', { x: 11, y: 10 }, 0.51],
])('a thing put %s', (_, at, height) => expect(stackHeight(at, [table, cup])).toBe(height));
