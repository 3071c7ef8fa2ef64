/*
 * Checks that room records without a usable turn still give an upright picture, and which picture
 * sizes a slow or a fast device gets.
 */
import { Euler, Vector3 } from 'three';
import { expect, test } from 'vitest';
import { turnOf } from '../../model/room';
import { sizesFor } from './choice';

const upright = [
  {},
  { r: 0 },
  { r: 1.2 },
  { r: 0.4, rotate: { x: 1, y: 2, z: 3 } },
  { rotate: { x: 0, y: 0.8, z: 0 } },
  { rotate: { x: Math.PI / 2, y: 0.8, z: 0 } },
];

// Taken as stored, the fifth record would leave the sky's z at 0, so `turnOf` has to give it
// another turn.
test.each(upright)('the sky of %j is up', (record) => {
  const { x, y, z } = turnOf(record);
  const sky = new Vector3(0, 1, 0).applyEuler(new Euler(x, y, z));
  expect(sky.z).toBeCloseTo(1);
});

test('a stored rotation is taken as it is', () => {
  const rotate = { x: 1.5, y: 0.2, z: -0.1 };
  expect(turnOf({ rotate })).toEqual(rotate);
  expect(turnOf({ r: 0.5, rx: 0.1 })).toEqual({ x: Math.PI / 2 + 0.1, y: 0.5, z: 0 });
});

const [psma, pmed, pbig] = ['/s.png', '/m.png', '/b.png'];

// A missing size falls back to another; an address that `safeUrl` refuses counts as missing.
test.each([
  [{ psma, pmed, pbig }, false, { small: psma, full: pbig }],
  [{ psma, pmed, pbig }, true, { small: psma, full: pmed }],
  [{ pmed, pbig }, true, { small: pmed, full: pmed }],
  [{ pbig }, true, { small: pbig, full: pbig }],
  [{ pbig: 'javascript:alert(1)' }, false, { small: undefined, full: undefined }],
])('of %j a slow device (%s) shows %j', (record, isSlow, sizes) => {
  expect(sizesFor(record, isSlow)).toEqual(sizes);
});
