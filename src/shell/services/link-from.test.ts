/*
 * A table of typed addresses and what linkFrom makes of them: blanks around one are trimmed, a
 * missing scheme becomes https, a path within the site stays as it is, and undefined means
 * refused.
 */
import { expect, test } from 'vitest';
import { linkFrom } from './link-from';

test.each([
  ['https://example.com/a b', 'https://example.com/a b'],
  [' example.com/menu ', 'https://example.com/menu'],
  ['/standins/documents/1', '/standins/documents/1'],
  ['', ''],
  ['javascript:alert(1)', undefined],
  ['not an address', undefined],
])('%j leads to %j', (typed, link) => expect(linkFrom(typed)).toBe(link));
