/*
 * Checks that scenery of the older `background` list shows the same once it is read into today's
 * fields, and that edits of that list carry through. Reading and changing both alter the room in
 * place, so each case builds its own.
 */
import { expect, test } from 'vitest';
import { changeRoom, pictureIn, readOlderScenery, viewOf, type DeliveredRoom, type RoomView } from '.';

test.each<[string, Partial<DeliveredRoom>, RoomView]>([
  ['a sphere', { background: [{ photo: { img: 'square.jpg', kind: 'sphere' } }] }, 'photo'],
  ['a model', { background: [{ model: 'hall.glb' }] }, 'deep'],
  ['a flat picture', { background: [{ img: 'floor.png' }] }, 'flat'],
])('an older room with %s is of one kind, before and after it is read', (_, scenery, view) => {
  const room: DeliveredRoom = { id: 'old', ...scenery };
  expect(viewOf(room)).toBe(view);
  readOlderScenery(room);
  expect(viewOf(room)).toBe(view);
});

test('an older sphere is seen, small and large, with its ways', () => {
  const transitions = [{ idx: 1, x: 2, y: 0, z: 0 }];
  const room: DeliveredRoom = {
    id: 'old',
    background: [{ photo: { img: 'large.jpg', simg: 'small.jpg', transitions } }],
  };
  readOlderScenery(room);
  expect(pictureIn(room, 0)?.picture).toMatchObject({ pbig: 'large.jpg', psma: 'small.jpg', transitions });
});

test('scenery of the older list comes, changes and goes with it', () => {
  const room: DeliveredRoom = { id: 'old', background: [{ img: 'floor.png' }] };
  const sphere = (img: string) => ({ background: [{ photo: { img } }] });
  changeRoom(room, sphere('garden.jpg'));
  expect(viewOf(room)).toBe('photo');
  // The first sphere's list was derived, so it is dropped before reading again; otherwise the
  // filled `backgroundPhoto` would stop the reading and garden.jpg would stay.
  expect(changeRoom(room, sphere('beach.jpg')).backgroundPhoto).toMatchObject([{ pbig: 'beach.jpg' }]);
  changeRoom(room, { background: [] });
  expect(viewOf(room)).toBe('flat');
});
