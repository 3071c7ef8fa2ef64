/*
 * Runs `arrivalIn` for one room and users who differ in door and last position, comparing the
 * whole arrival. The room lists no entrances, so the random pick falls through to `defaultPlace`
 * and the table's results stay fixed.
 */
import { expect, it } from 'vitest';
import type { RoomRecord } from './room';
import type { UserRecord } from './user';
import { arrivalIn } from './arrival';

const room: RoomRecord = { id: 'here', defaultPlace: { x: 1, y: 2, z: 3 }, defaultSpace: 4 };

it.each<[string, Partial<UserRecord>, unknown]>([
  ['a stranger', {}, { place: { x: 1, y: 2, z: 3 }, space: 4 }],
  [
    'back from another room',
    { position: { x: 9, y: 9, z: 9, room: 'there' }, space: 7 },
    { place: { x: 1, y: 2, z: 3 }, space: 4 },
  ],
  [
    'back in this room',
    { position: { x: 9, y: 8, room: 'here' }, space: 7 },
    { place: { x: 9, y: 8, z: 0 }, space: 7 },
  ],
  [
    'through a door, which counts for more',
    { position: { x: 9, y: 9, room: 'here' }, positionDoor: { room: 'here', space: 2, y: 7, yaw: 3 } },
    { place: { x: 0, y: 7, z: 0 }, space: 2, yaw: 3 },
  ],
  [
    'by coordinates sent as texts',
    {
      positionDoor: { room: 'here', x: '12', y: '-7.5', z: 'high' } as unknown as UserRecord['positionDoor'],
    },
    { place: { x: 12, y: -7.5, z: 0 }, space: 4 },
  ],
])('%s', (_who, user, arrival) => {
  // `toEqual` passes over undefined keys: a door without a yaw yields `yaw: undefined` and still
  // matches a row that names none.
  expect(arrivalIn(room, user)).toEqual(arrival);
});

it('one of several entrances, where a room has them', () => {
  // A single entrance makes the random index 0 every time.
  const entrances = { ...room, defaultPlaceVec: [{ x: 5, y: 6, z: 0 }] };
  expect(arrivalIn(entrances, {}).place).toEqual({ x: 5, y: 6, z: 0 });
});
