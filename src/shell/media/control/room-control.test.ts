/*
 * Pins down how a stored room record is read: as a voice mode, as a base volume, as a list of
 * people and as an arrangement. The cases are plain objects, so no backend or component is
 * involved.
 */
import { expect, test } from 'vitest';
import type { RoomRecord } from '../../../model/room';
import { contactsIn } from './contacts';
import { arrangementOf, baseVolumeOf, voicesOf } from './voices';

// Every row is judged for the user 'ana'. With status 0, 'ben' in the list leaves her at
// 'allProximity'.
test.each<[room: Partial<RoomRecord>, voices: string, base: number]>([
  [{}, 'allProximity', 0],
  [{ microphone: ['ana'] }, 'allProximity', 0],
  [{ voiceStatus: 0, microphone: ['ana'] }, 'allProximityLessMe', -1],
  [{ voiceStatus: 0, microphone: ['ben'] }, 'allProximity', -1],
  [{ voiceStatus: 1, microphone: ['ana'] }, 'allSpeak', 1],
  [{ voiceStatus: -1 }, 'allMute', 0],
])('%j is shown as %s', (room, voices, base) => {
  expect(voicesOf(room as RoomRecord, 'ana')).toBe(voices);
  expect(baseVolumeOf(room as RoomRecord)).toBe(base);
});

test('people of a meeting are known by what follows their last "@"', () => {
  const named = (name: string) => ({ id: name, name });
  // The second name has no "@", so all of it becomes the uid and the full name stays empty.
  const people = { 1: named('Ana@Sol@ana'), 2: named('-12') };
  expect(contactsIn(people, { microphone: ['ana'] })).toMatchObject([
    { uid: 'ana', full_name: 'Ana@Sol', microfone: true },
    { uid: '-12', full_name: '', microfone: false },
  ]);
});

test('a room without a voice mode is arranged like one by proximity', () => {
  const room = { id: '1' } as RoomRecord;
  // Arrangements are strings, so `toBe` compares their content: both sides are ["1",0,[]].
  expect(arrangementOf(room)).toBe(arrangementOf({ ...room, voiceStatus: 0, microphone: [] }));
  expect(arrangementOf(room)).not.toBe(arrangementOf({ ...room, microphone: ['ana'] }));
});
