/*
 * Covers a match, one wrong letter, and 'maçã' against 'maca': equal in letters, not bytes.
 */
import { expect, test } from 'vitest';
import { isSameSecret } from './same-secret';

test.each([
  ['segredo', 'segredo', true],
  ['segredo', 'segreda', false],
  ['maçã', 'maca', false],
  ['', 'segredo', false],
])('%s is %s: %s', (given, right, isSame) => {
  expect(isSameSecret(given, right)).toBe(isSame);
});
