/*
 * Checks what `showMedia` sends when the room's media change: a single `mediaLeft` with all that
 * remains once something went, otherwise one `updateMedia` for each entry that is new or differs.
 */
import { expect, test, vi } from 'vitest';
import { showMedia } from './media';

test.each([
  ['an entry of a list', { icons: [{ id: 1, i2d: '/lamp.png' }] }, { icons: [] }],
  [
    'the last one of two without an id',
    { icons: [{ i2d: '/a.png' }, { i2d: '/b.png' }] },
    { icons: [{ i2d: '/a.png' }] },
  ],
  ['what an older room has by name', { porta: '/door.png', images: [] }, { images: [] }],
])('a world page is told what is left when something goes: %s', (_, before, now) => {
  const send = vi.fn();
  showMedia(before, now, { send });
  expect(send.mock.calls).toEqual([['mediaLeft', { textures: now }]]);
});

test('a world page is told of new and changed media alone, with the list that they stand in', () => {
  const send = vi.fn();
  const lamp = { id: 1, i2d: '/lamp.png' };
  const before = { icons: [lamp], audios: [{ id: 2, url: '/old.mp3' }] };
  // The lamp is a new object with equal values, so it is not told. Videos come before audios
  // because `showMedia` walks `MEDIA_LISTS`, whatever the order here; ids arrive as strings.
  const now = {
    icons: [{ ...lamp }],
    audios: [{ id: 2, url: '/new.mp3' }],
    videos: [{ id: 3, url: '/film.mp4' }],
  };
  showMedia(before, now, { send });
  expect(send.mock.calls.map(([kind, { media }]) => [kind, media.list, media.id, media.url])).toEqual([
    ['updateMedia', 'videos', '3', '/film.mp4'],
    ['updateMedia', 'audios', '2', '/new.mp3'],
  ]);
});
