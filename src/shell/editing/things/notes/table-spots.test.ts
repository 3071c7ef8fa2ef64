/*
 * Checks that notes on a table end up on spots of their own, and that the text on a paper is
 * broken and cut to fit. The first part plays through both placing and giving way, without the
 * wait between them.
 */
import { expect, test } from 'vitest';
import type { ItemDocument } from '../../../../model/item';
import { onPaper } from './note';
import { spotOnTable, wayFrom } from './table-spots';

test('notes come to lie beside each other, also those of people who left them at the same moment', () => {
  const things: ItemDocument[] = [];
  for (const objectId of ['1', '2', '3']) things.push({ objectId, position: spotOnTable(things) });
  const spot = spotOnTable(things);
  // All three take (16, 10), worked out once. Note 4 may stay; 5 goes to the first free spot, (4,
  // 10), and 6 to the second, (10, 8).
  for (const objectId of ['4', '5', '6']) things.push({ objectId, position: spot });
  const ways = things.map(({ objectId }) => wayFrom(objectId!, things));
  expect(ways.slice(0, 4)).toEqual([undefined, undefined, undefined, undefined]);
  const lie = things.map(({ position }, at) => JSON.stringify(ways[at] ?? position));
  expect(new Set(lie).size).toBe(things.length);
});

test.each([
  ['Compré pan', 'Compré pan'],
  ['Vuelvo a las ocho\nen punto', 'Vuelvo a las\nocho en punto'],
  ['extraordinariamente', 'extraordinaria\nmente'],
  [
    'uno dos tres cuatro cinco seis siete ocho nueve diez once',
    'uno dos tres\ncuatro cinco\nseis siete\nocho nueve…',
  ],
])('of “%s” a paper beside others shows what fits', (text, written) => {
  // Lines hold 14 letters: 'ocho nueve diez' has 15, so 'diez' starts a fifth line, which is
  // dropped for the dots.
  expect(onPaper(text)).toBe(written);
});
