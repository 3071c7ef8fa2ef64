/*
 * Checks that a room's link survives being written and read back, and which world page a room
 * opens with. The later cases give `worldPageOf` a nearly bare room record and the same visitor,
 * changing only what should decide the address.
 */
import { expect, test } from 'vitest';
import { DEFAULT_WORLD } from '../../../model/platform';
import type { RoomRecord } from '../../../model/room';
import { readAddress, roomAddress } from '../../services/address';
import { worldPageOf } from './world-page';

test('the link that a room makes opens that room in its own event', () => {
  // The last name comes back whole only if it is escaped: a bare & in the query would end the
  // value early.
  for (const event of [DEFAULT_WORLD, '77', 'festa & música']) {
    const link = new URL(roomAddress(event, '12'), 'https://site.example');
    expect(link.pathname).toBe(`/gameevent/${encodeURIComponent(event)}`);
    expect(readAddress(link.searchParams)).toMatchObject({ event, room: '12' });
  }
});

const visitor = { uid: 'ana', language: 'pt', ios: false, vr: false };

// `webGl` is expected only where `background3d` has an entry; the empty list in the 2D row counts
// as none.
test.each<[what: string, room: Partial<RoomRecord>, page: string, webGl: boolean]>([
  ['3D', { background3d: [{ id: 0 }] }, '/gamephoto.html?room=1', true],
  ['panoramas shown flat', { backgroundPhoto: [{ id: 0 }], view: '2D' }, '/gamephoto.html?room=1', false],
  ['2D', { background: [{}], background3d: [] }, '/gamephoto.html?room=1', false],
  ['a race', { view: 'RACE' }, '/gamerace.html?uid=ana&room=1&lg=pt', false],
])('%s', (_what, room, address, webGl) => {
  expect(worldPageOf({ id: '1', ...room } as RoomRecord, visitor)).toEqual({ address, webGl });
});

test('whoever asks for headsets gets their page, in the same world', () => {
  const { vr } = readAddress(new URLSearchParams('room=1&vr=1'));
  expect(worldPageOf({ id: '1' } as RoomRecord, { ...visitor, vr }).address).toBe('/gamevr.html?room=1');
});

test('an iOS device gets the room made for it', () => {
  // The view of room 1 no longer decides: the address is gamephoto.html with room=2, not
  // gamerace.html with room=1.
  const room = { id: '1', ios: '2', view: 'RACE' } as RoomRecord;
  expect(worldPageOf(room, { ...visitor, ios: true }).address).toBe('/gamephoto.html?uid=ana&room=2');
});
