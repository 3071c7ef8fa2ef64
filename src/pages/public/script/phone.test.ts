/*
 * Pins down how `writtenPhone` groups digits, including half-typed numbers, stray characters and
 * text already formatted.
 */
import { expect, test } from 'vitest';
import { writtenPhone } from './phone';

// '119876' gets no hyphen: after the area code only four digits follow, and the hyphen needs a
// fifth before them. '1 1a' leaves two digits, and the brackets wait for a third.
test.each([
  ['11987654321', '(11) 98765-4321'],
  ['1133334444', '(11) 3333-4444'],
  ['(11) 98765-4321', '(11) 98765-4321'],
  ['119876', '(11) 9876'],
  ['1 1a', '11'],
])('%s is written %s', (typed, written) => {
  expect(writtenPhone(typed)).toBe(written);
});
