/*
 * Checks the edits of a tour: ways between pictures, and the numbers that markers and turned
 * pictures are stored with. The edits return new tours, so the cases share one `tour` and compare
 * it in a short written form. The cases of older rooms go through `roomOfToday` and `tourOf`
 * first, as the edits find pictures by id.
 */
import { expect, test } from 'vitest';
import { roomOfToday } from '../past';
import {
  chosenAngle,
  editWay,
  movedTransition,
  pictureBehind,
  tourOf,
  turnedPicture,
  withoutPicture,
  withTarget,
  withWay,
  type RoomRecord,
  type Tour,
} from '.';

const fail = (name: string) => expect.fail(name);
const way = (idx: number | string) => ({ idx, x: 2, y: 0, z: 0 });
const tour: Tour = {
  version: '1',
  backgroundPhoto: [
    { id: 'a', name: 'A', transitions: [way('b'), way('c')] },
    { id: 'b', name: 'B', transitions: [way('a')] },
    { id: 'c', name: 'C' },
  ],
};
/**
 * Writes each picture as its id and the targets of its ways, so `tour` reads 'a:b,c', 'b:a', 'c:'.
 * An edit that had nothing to do stays undefined.
 */
const ways = (edited: Tour | undefined) =>
  edited?.backgroundPhoto.map(({ id, transitions = [] }) => `${id}:${transitions.map(({ idx }) => idx)}`);

const older = {
  background: [{ photo: { img: 'a.jpg', transitions: [way(1)] } }, { photo: { img: 'b.jpg' } }],
};

test.each<[string, object]>([
  [
    'places in the list',
    { id: '1', backgroundPhoto: [{ id: 77, transitions: [way(1)] }, { transitions: [way('0')] }] },
  ],
  ['an older list', older],
])('ways that went by %s lead to the same picture, also after another is put before', (_, room) => {
  const { backgroundPhoto, version } = tourOf(roomOfToday({ ...room }, '1', fail) as object as RoomRecord);
  const target = backgroundPhoto[1]!;
  // One more picture in front moves the target from place 1 to 2, so a way that still counted
  // places would miss it.
  const moved = [{ id: 'new' }, ...backgroundPhoto];
  const [{ idx }] = backgroundPhoto[0]!.transitions as [{ idx: number }];
  expect(pictureBehind({ backgroundPhoto: moved, version }, idx)?.picture).toBe(target);
});

// Order matters in these lists: a replaced way goes to the end, while one led elsewhere keeps its
// position.
test.each([
  [
    'a second way to a place takes the place of the first',
    withWay(tour, 'a', way('b')),
    ['a:c,b', 'b:a', 'c:'],
  ],
  ['a way to a picture that is gone isn’t made', withWay(tour, 'a', way('gone')), undefined],
  ['nor one to where one is', withWay(tour, 'a', way('a')), undefined],
  [
    'a way led elsewhere leaves no second one there',
    withTarget(tour, 'a', 'b', { id: 'c' }),
    ['a:c', 'b:a', 'c:'],
  ],
  ['with a picture go the ways to it', withoutPicture(tour, 'a'), ['b:', 'c:']],
  ['a way is given up', editWay(tour, 'a', 'c', () => undefined), ['a:b', 'b:a', 'c:']],
])('%s', (_, edited, expected) => {
  expect(ways(edited)).toEqual(expected);
});

test('the last picture stays', () => {
  const [last] = tour.backgroundPhoto;
  expect(withoutPicture({ ...tour, backgroundPhoto: [last!] }, 'a')).toBeUndefined();
});

test('whatever is sent, a marker can still be seen and clicked', () => {
  // What is no number falls back to the usual value, 0 here and 1 for a scale; 1e300 is cut to 30,
  // and the text '7' counts as 7.
  const wild = { x: NaN, y: 1e300, z: '7' as unknown as number };
  const marker = movedTransition(
    { idx: 1, r: 2 },
    { position: wild, rotation: wild, scale: { x: 0, y: -3, z: NaN } },
  );
  expect(marker).toMatchObject({ idx: 1, x: 0, y: 30, z: 7, rx: 0, sx: 0.1, sy: 0.1, sz: 1 });
  // `facing` prefers `r` to `rz`, so an old `r` left here would hide the new turn.
  expect(marker).not.toHaveProperty('r');
});

test('a picture that was turned over its poles is kept as it stands upright', () => {
  // The sine of x is -1, so the other way of writing the turn is taken: x and z gain half a turn,
  // and y becomes π + 0.1.
  const { x, y, z } = turnedPicture({ x: -Math.PI / 2, y: -0.1, z: -Math.PI });
  expect([x, Math.cos(y), Math.sin(y), z]).toEqual(
    [Math.PI / 2, -Math.cos(0.1), -Math.sin(0.1), 0].map((angle) => expect.closeTo(angle) as number),
  );
});

test('an arrival angle of 0 is one, and not "as before"', () => {
  // The 0 is kept as a full turn, which looks the same but isn't falsy.
  expect(Math.cos(chosenAngle(0))).toBe(1);
  expect(chosenAngle(0)).toBeGreaterThan(0);
  expect(chosenAngle(7)).toBeCloseTo(7 - 2 * Math.PI);
});
