/*
 * Checks how opacity follows from a room's zones and the opacity before.
 */
import { expect, test } from 'vitest';
import { opacityAt } from './transparency';

const FAINT = 0.2;
const zone = { x: 2, y: 2, w: 1, h: 1 };

test.each([
  ['in a zone', [{ ...zone, v: 1 }], 1, FAINT],
  ['outside of it again', [{ ...zone, x: 5, v: 1 }], FAINT, 1],
  ['in the other kind of zone', [{ ...zone, v: 2 }], FAINT, FAINT],
  ['once the last zone has been wiped away', [], FAINT, 1],
  ['where there never was one', undefined, 0.7, 0.7],
])('%s one is seen so well', (_where, transparencies, before, expected) => {
  // The point floors to tile 2, 2, which is `zone`; 0.7 shows that without a list the value stays.
  expect(opacityAt({ transparencies }, 2.5, 2.9, before)).toBe(expected);
});
