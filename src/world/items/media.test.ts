/*
 * Checks how updateMedia files media into the room's lists, counting the 'mediaChanged' events of
 * a real PresentRoom. Room and visit are all the function takes from its client, so a bare cast
 * object will do.
 */
import { expect, test } from 'vitest';
import type { MediaUpdate } from '../../bridge/to-world';
import type { DeliveredRoom } from '../../model/room';
import type { Client } from '../client/client';
import { PresentRoom } from '../client/visit';
import { updateMedia } from './media';

test('media take the place of those with their id, and only news are told', () => {
  const visit = new PresentRoom();
  const room: DeliveredRoom = { id: 'plaza', textures: { icons: [{ id: 1, i2d: 'a' }, { i2d: 'b' }] } };
  let told = 0;
  visit.on('mediaChanged', () => (told += 1));
  const update = (media: MediaUpdate) => updateMedia({ room, visit } as Client, media);
  // The ids 1 and '1' count as the same, so this replaces the first icon.
  update({ id: '1', i2d: 'c', cols: 2 });
  // Equal to the entry as it now stands: no event, hence three for four updates.
  update({ id: '1', i2d: 'c', cols: 2 });
  update({ id: '5', url: 'photo' });
  // A model is looked for before a url, so this lands in models.
  update({ id: '6', url: 'page', img: 'preview', model: 'tree' });
  expect(told).toBe(3);
  expect(room.textures).toEqual({
    icons: [{ id: '1', i2d: 'c', cols: 2 }, { i2d: 'b' }],
    images: [{ id: '5', url: 'photo' }],
    models: [{ id: '6', url: 'page', img: 'preview', model: 'tree' }],
  });
});
