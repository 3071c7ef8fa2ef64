/*
 * Checks that a picture’s address carries the name there and back.
 */
import { expect, test } from 'vitest';
import { pictureIn, pictureOf } from './share-thing';

test('a thing that leads nowhere is shown by its picture and its name', () => {
  const shown = pictureOf({ name: 'Café #1 & pão', thumbnail: '/assets/items/cup.webp' })!;
  expect(pictureIn(shown)).toEqual({ src: '/assets/items/cup.webp', name: 'Café #1 & pão' });
});

// The third fits the pattern and is stopped by safeUrl; the others have no `#`.
test.each(['/landing', 'https://example.com/a.png', 'javascript:alert(1)//.png#a', '/a.png?b.html'])(
  '%s is a link like any other',
  (link) => expect(pictureIn(link)).toBeUndefined(),
);
