/*
 * Checks which tiles of a thing can be sat on and where the sitter looks. Seats come from a click
 * trigger, from a trigger for whoever is near, or from the record's own kind.
 */
import { expect, it } from 'vitest';
import type { FlatRecord } from './record';
import { sitSpotsOf } from './seats';

const seat = { kind: 'sittable', param: {} };
const position = { x: 10, y: 10 };

// At a tile size of 40 the letters swap east and west, so SE becomes SW, while numbers are left to
// the common numbering. A reach of 1 around 10 covers 9 and 10 but not 11, hence four tiles.
it.each<[string, FlatRecord, number, Record<string, string>]>([
  ['a chair, by its number', { triggers: { onClick: [seat] }, orientation: 1 }, 40, { '10-10': 'NE' }],
  ['a chair, by its angle', { triggers: { onClick: [seat] }, orientation: 2.5 }, 40, { '10-10': 'NW' }],
  ['a bench of a room with large tiles', { kind: 'sittable', orientation: 'SE' }, 128, { '10-10': 'SE' }],
  ['a bench of a room with small tiles', { kind: 'sittable', orientation: 'SE' }, 40, { '10-10': 'SW' }],
  ['a bench by its number', { kind: 'sittable', orientation: '2' }, 128, { '10-10': 'NW' }],
  [
    'a carpet, all around it',
    { triggers: { onClose: [{ kind: 'sittable', param: { dx: 1, dy: 1 } }] } },
    40,
    { '9-9': 'SW', '9-10': 'SW', '10-9': 'SW', '10-10': 'SW' },
  ],
  ['nothing else', { triggers: { onClick: [{ kind: 'openLink', param: {} }] } }, 40, {}],
])('one sits on %s', (_, record, tile, sides) => {
  const spots = [...sitSpotsOf({ position, ...record }, tile)];
  expect(Object.fromEntries(spots.map(([place, { orientation }]) => [place, orientation]))).toEqual(sides);
});
