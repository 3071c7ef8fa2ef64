/*
 * Checks that JSON cut into parts joins to exactly what JSON.stringify gives, for short and very
 * long values.
 */
import { expect, test } from 'vitest';
import { inParts, PIECE } from './in-parts';

const record = (text: string) => ({ text, n: 1.5, is: true, none: null, left: undefined, list: [{ text }] });
const many = (count: number, text: string) =>
  Object.fromEntries(Array.from({ length: count }, (_, n) => [`-K"${n}`, record(text)]));

test.each([
  ['a short one', record('😀'), 1],
  ['many records', { t: 'd', d: { p: 'talk', gone: undefined, d: many(200, 'x'.repeat(5000)) } }, 6],
  ['records that are long themselves', many(3, '😀'.repeat(PIECE)), 6],
])('%s as JSON in parts is the same', (_what, value, fewest) => {
  const parts = inParts(value);
  expect(parts.join('')).toBe(JSON.stringify(value));
  // In the last case two texts in each of three records are longer than PIECE, and each closes a
  // part: six.
  expect(parts.length).toBeGreaterThanOrEqual(fewest);
});
