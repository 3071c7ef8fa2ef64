/*
 * Feeds findsIn with made-up answers for pictures, sounds and films, and checks which entries
 * survive and where title and address come from.
 */
import { expect, test } from 'vitest';
import { findsIn } from './find';

test('what catalogues answer is read in each of their forms, and entries without a file are left out', () => {
  // 'Lamp' has thumbnails, so its name and the first of them count; 'Sea' has none and falls back
  // to its title and source image.
  const pictures = [
    { id: 7, name: 'Lamp', tags: [], thumbnails: [{ url: '/lamp.png' }, { url: '/big.png' }] },
    { id: 8, title: 'Sea', name: 'x', thumbnails: [], image: { source: { url: '/sea.jpg' } } },
    { id: 9, title: 'Nothing' },
  ];
  expect(findsIn('images', { data: pictures })).toEqual([
    { id: '7', title: 'Lamp', src: '/lamp.png' },
    { id: '8', title: 'Sea', src: '/sea.jpg' },
  ]);
  // 'Door' offers both qualities and the higher wins; 'Rain' has the lower alone.
  const sounds = [
    { id: 1, name: 'Rain', previews: { 'preview-lq-mp3': '/rain.mp3' } },
    { id: 2, name: 'Door', previews: { 'preview-lq-mp3': '/low.mp3', 'preview-hq-mp3': '/high.mp3' } },
    { id: 3, name: 'Silence', previews: {} },
  ];
  expect(findsIn('audios', { results: sounds }).map(({ src }) => src)).toEqual(['/rain.mp3', '/high.mp3']);
  expect(
    findsIn('videos', { data: [{ id: 4, name: 'Walk', previews: [{ url: '/walk.mp4' }] }] }),
  ).toHaveLength(1);
  // A task that is still at work lists nothing.
  expect(findsIn('images', { data: { task_id: '5' } })).toEqual([]);
});
