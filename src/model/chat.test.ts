import { expect, test } from 'vitest';
import { callRoom, chatLink } from './chat';

test.each([
  ['a9', 'b2'],
  // Sorted by the letters' codes, the capital would come first.
  ['a9', 'B2'],
  ['-17', 'ana'],
])('%s and %s work out the same keys, whoever begins', (one, other) => {
  expect(chatLink(one, other)).toBe(`${other}_${one}`);
  expect(chatLink(other, one)).toBe(chatLink(one, other));
  expect(callRoom(one, other)).toBe(`carvprivatechat_${one}_${other}`);
  expect(callRoom(other, one)).toBe(callRoom(one, other));
});
