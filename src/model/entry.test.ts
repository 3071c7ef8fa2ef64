/*
 * Checks whyKeptOut row by row: each case lays its few fields over one shared entry, and the
 * answer must be the name of the first rule that holds, or undefined.
 */
import { expect, test } from 'vitest';
import { whyKeptOut, type Entry } from './entry';

/** A cell for two, in an event from which Ben was sent away. */
const room = { multiplayer: 40, spaceSpec: { columns: 1, rows: 1, x: 4, y: 5 } };
/**
 * Ana is on both lists, so her row tells whether running the event outweighs being banned from it.
 */
const event = { admins: ['ana'], banned: ['ana', 'ben'] } as Entry['grounds']['event'];

test.each<[who: string, uid: string, entry: Partial<Entry>, why: string | undefined]>([
  ['the second', 'eva', { others: 1 }, undefined],
  ['the third', 'eva', { others: 2 }, 'full'],
  ['the third, who runs the room', 'eva', { others: 2, runsIt: true }, undefined],
  ['whoever is alone there', 'eva', { others: 2, room: { ...room, multiplayer: 0 } }, undefined],
  ['the first where no cell has a size', 'eva', { others: 0, room: { spaceSpec: {} as never } }, undefined],
  ['one who was sent away, however full it is', 'ben', { others: 2 }, 'banned'],
  ['one who runs the event, whatever its list says', 'ana', {}, undefined],
  ['a stranger before a locked door', 'eva', { room: { locked: true } }, 'locked'],
  ['one whom somebody let in', 'eva', { room: { locked: true }, passesLock: true }, undefined],
  ['one with its key', 'eva', { room: { locked: true }, runsIt: true }, undefined],
  ['whoever follows an old link', 'eva', { room: undefined }, 'missing'],
])('%s', (_who, uid, entry, why) => {
  // The row's fields are spread last and replace whole values: `room: undefined` takes the default
  // room away, and `{ locked: true }` leaves no `multiplayer` behind.
  expect(whyKeptOut({ person: { uid }, room, grounds: { event }, runsIt: false, ...entry })).toBe(why);
});
