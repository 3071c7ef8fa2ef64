/*
 * Drives the three panorama handlers against a fake host and reads the outcome off the shared
 * `room`. The fake `edit` hands a change a clone of the room and merges what it returns into the
 * room itself, while `stored` and `succeed` record what was kept and what was confirmed. Since the
 * handlers alter that one room, all of it is set up anew before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { DeliveredRoom } from '../../../model/room';
import type { Host } from '../../host/core/host';
import { recordAngle, updatePanorama, updateTransition } from './panoramas';

const turned = { x: 1.5, y: 0.4, z: 0 };
const one = { x: 1, y: 1, z: 1 };
let room: DeliveredRoom;
let stored: unknown[];
let admin: boolean;
const succeed = vi.fn();

const host = () =>
  ({
    state: { room, admin },
    dialogs: { succeed },
    text: (key: string) => key,
    world: { send: () => undefined },
    backend: {
      rooms: {
        // A change that returns undefined is neither recorded nor merged, and the caller gets
        // undefined back.
        edit: async (edited: DeliveredRoom, next: (stored: DeliveredRoom) => object | undefined) => {
          const after = next(structuredClone(edited));
          if (after) stored.push(Object.assign(edited, after));
          return after && { before: {}, after };
        },
      },
    },
  }) as unknown as Host;

beforeEach(() => {
  stored = [];
  admin = true;
  succeed.mockClear();
  // One id is a number, one is missing and one is a text, so finding a picture has to cope with
  // all three.
  room = {
    id: '1',
    backgroundPhoto: [
      { id: 5, r: 0, rx: 0.1, name: 'a' },
      { r: 1, name: 'b', transitions: [{ idx: 2, x: -5, r: 1.5, name: 'c' }] },
      { id: '2', r: 0 },
    ],
  };
});

test('a turned picture keeps everything but its older angle', async () => {
  await updatePanorama({ param: { panorama: '5', rotation: turned } }, host());
  expect(room.backgroundPhoto![0]).toEqual({ id: 5, rx: 0.1, name: 'a', rotate: turned });
  expect(room.backgroundPhoto![2]).toEqual({ id: '2', r: 0 });
});

test('a moved marker of a picture without a name is found by its place', async () => {
  const param = { panorama: 1, idx: '2', position: { x: 3, y: 4, z: 0 }, rotation: turned, scale: one };
  await updateTransition({ param }, host());
  // The nameless picture takes its place in the list, 1, as its id.
  expect(room.backgroundPhoto![1]).toMatchObject({ id: 1, r: 1 });
  expect(room.backgroundPhoto![1]!.transitions).toEqual([
    { idx: '2', name: 'c', x: 3, y: 4, z: 0, rx: 1.5, ry: 0.4, rz: 0, sx: 1, sy: 1, sz: 1, nextAngle: 0 },
  ]);
});

test('a marker that names its target by the place in the list is found, whatever that picture is called', async () => {
  room.backgroundPhoto = [{ id: 41, transitions: [{ idx: 1 }] }, { id: 42 }];
  const param = { panorama: 41, idx: 1, position: one, rotation: turned, scale: one };
  await updateTransition({ param }, host());
  // No picture has the id 1, so 1 is read as a place; the picture there has the id 42, which the
  // marker then keeps.
  expect(room.backgroundPhoto![0]!.transitions).toMatchObject([{ idx: 42, x: 1 }]);
});

test('an arrival angle is confirmed when it was stored, and only then', async () => {
  await recordAngle({ params: { space: 1, transition: 2, angle: 0.7 } }, host());
  expect(room.backgroundPhoto![1]!.transitions![0]!.nextAngle).toBe(0.7);
  await recordAngle({ params: { space: 1, transition: 9, angle: 0.7 } }, host());
  admin = false;
  await recordAngle({ params: { space: 1, transition: 2, angle: 0.9 } }, host());
  // Only the first of the three calls counts: no marker leads to 9, and the last caller is no
  // admin.
  expect(stored).toHaveLength(1);
  expect(succeed).toHaveBeenCalledTimes(1);
});
