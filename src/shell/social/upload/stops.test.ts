/*
 * Checks how a plan of stops grows from file names, is changed by hand and becomes the spaces of a
 * room. The plans are plain data made from empty files, so neither a browser page nor storage is
 * needed.
 */
import { expect, test } from 'vitest';
import { countWays, linked, spacesOf, withFiles, without, type Stop } from './stops';

const files = (...names: string[]) => names.map((name) => new File([], name));
const waysOf = (stops: readonly Stop[]) => stops.map(({ id, ways }) => [id, ...ways]);
const stored = (stops: readonly Stop[]) =>
  stops.map((stop) => ({ ...stop, stored: { pmed: `/${stop.id}.jpg` } }));

test('pictures without such names are a walk there and back, and later ones go on from its end', () => {
  const { stops } = withFiles([], files('sala.jpg', 'varanda.jpg'));
  expect(waysOf(stops)).toEqual([
    ['1', '2'],
    ['2', '1'],
  ]);
  const more = withFiles(linked(stops, '1', '2'), files('jardim.jpg'));
  // `linked` has closed the way between 1 and 2, so 3 is joined to 2, the last stop, and 1 stays
  // alone.
  expect([waysOf(more.stops), more.problems]).toEqual([[['1'], ['2', '3'], ['3', '2']], []]);
  expect(countWays(more.stops)).toBe(1);
});

test('a wrong name is told, and its picture can still be joined by hand', () => {
  const { stops, problems } = withFiles([], files('id-1-t-2-t-9.png', 'id-2.png', 'id-2.jpg'));
  expect(problems.map(({ text }) => text)).toEqual(['MAKING_NAME_TWICE', 'MAKING_NAME_NOWHERE']);
  // The second `id-2` gets the free id 3, and the way to 9 is dropped because no stop has that id.
  expect(waysOf(stops)).toEqual([['1', '2'], ['2'], ['3']]);
  expect(waysOf(linked(stops, '3', '2'))).toEqual([
    ['1', '2'],
    ['2', '3'],
    ['3', '2'],
  ]);
  expect(waysOf(without(stops, '2'))).toEqual([['1'], ['3']]);
});

test('a room gets the pictures that are stored, with no way to one that isn’t and none upon another', () => {
  const { stops } = withFiles([], files('id-1-t-2-t-3-t-4.png', 'id-2-t-1.png', 'id-3.png', 'id-4.png'));
  const [first, second] = spacesOf(stored(stops));
  const places = first!.transitions!.map(({ x, y }) => [x, y]);
  expect(places.slice(0, 2)).toEqual([
    [-5, 0],
    [5, 0],
  ]);
  // The third way falls in row 1, at [-5, -4], clear of the first two.
  expect(new Set(places.map(String)).size).toBe(3);
  expect(second!.transitions).toMatchObject([{ idx: '1', x: -5, y: 0 }]);
  const [, ...others] = stored(stops);
  // Stop 1 isn't stored here, so 2 comes first and loses its way to 1.
  expect(spacesOf([stops[0]!, ...others])[0]).toMatchObject({ id: '2', transitions: [] });
});
