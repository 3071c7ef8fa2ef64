/*
 * Checks the offers of media, rooms and spaces against a desk of two rooms: the present one, which
 * is only in the state, and a listed one. The desk holds just what these catalogues read, hence
 * the cast.
 */
import { expect, test } from 'vitest';
import type { Values } from '../../../../model/actions/fields/field';
import type { MediaPack, RoomRecord } from '../../../../model/room';
import { MEDIA } from './media';
import { isChosen, type Desk, type Offer } from './offer';
import { ROOMS } from './rooms';

const here: RoomRecord = { id: '1', textures: { audios: [{ transaction: 't1', url: '/bell.mp3' }] } };
const there: RoomRecord = {
  id: '2',
  roomName: 'Café',
  defaultSpace: 'patio',
  defaultPlace: { x: 4, y: 5 },
  background3d: [{ img: '/hall.webp' }],
  backgroundPhoto: [{ id: 'patio', psma: '/patio.webp' }],
  textures: { audios: [{ id: 7, url: '/steps.mp3' }] },
};
const desk = { rooms: [there], state: { room: here } } as unknown as Desk;

test('media are named so that the stored action finds them again, in the form it has or had', () => {
  const audios = (values: Values, pack?: MediaPack) => MEDIA.audios!(desk, values, pack) as Offer[];
  // Without a `room` among the values the sounds are those of the present room.
  const [bell] = audios({});
  expect(bell!.value).toBe('texture-t1');
  // Both the name made from the transaction and the bare address count as this choice.
  expect(isChosen(bell!, 'texture-t1') && isChosen(bell!, '/bell.mp3')).toBe(true);
  expect(isChosen(bell!, '')).toBe(false);
  // The number 2 finds the room whose id is the string '2'.
  expect(audios({ room: 2 }).map(({ value }) => value)).toEqual(['texture-7']);
  const pack = { id: 'p', audios: [{ id: 3, url: '/rain.mp3' }] };
  expect(audios({}, pack)[0]!.value).toBe('pack-p-id-3');
});

test('a door that gets a room leads to its entrance', () => {
  const rooms = ROOMS.rooms!(desk, {}) as Offer[];
  expect(rooms.map(({ value }) => value)).toEqual(['1', '2']);
  expect(rooms[1]).toMatchObject({
    name: 'Café',
    picture: '/hall.webp',
    sets: { roomToGo: '2', space: 'patio', x: 4, y: 5, z: 0 },
  });
  const spaces = ROOMS.spaces!(desk, { roomToGo: 2 }) as Offer[];
  // The hall has no id and goes by its place, 0; the patio keeps its id.
  expect(spaces.map(({ value }) => value)).toEqual([0, 'patio']);
});
