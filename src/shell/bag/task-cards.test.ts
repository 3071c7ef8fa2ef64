/*
 * Checks how cards of a board are marked as the user's own and how a card without a picture
 * becomes a thing in the room.
 */
import { existsSync } from 'node:fs';
import { expect, test } from 'vitest';
import type { BoardCard } from '../../catalogue';
import type { RoomRecord } from '../../model/room';
import type { UserRecord } from '../../model/user';
import { cardsFor, thingOf } from './task-cards';

/**
 * Neither card gets a picture, because the tests pass no looks for any label.
 */
const cards = [
  { id: 'a', name: 'Regar', url: '/a', idBoard: 'x', idMembers: [], labels: [{ id: 'green' }] },
  { id: 'b', name: 'Trocar a lâmpada', url: '/b', idBoard: 'x', labels: [], idMembers: ['ana'] },
] as BoardCard[];

test('a card is mine when I am among its members', () => {
  expect(cardsFor(cards, {}, 'ana').map(({ mine }) => mine)).toEqual([false, true]);
});

test('a card without a picture hangs before the user as a sheet of paper that says its name', () => {
  const [, card] = cardsFor(cards, {}, 'ana');
  const user = { uid: 'ana', position: { x: 5, y: 5, z: 0 } } as UserRecord;
  const thing = thingOf(card!, 'todo', { id: '1' } as RoomRecord, user, 0);
  // The web address is turned into a path on disk, so the test needs the project's root as working
  // directory.
  expect(existsSync(thing.thumbnail.replace('/assets', 'assets/public'))).toBe(true);
  // Facing 0 means sine 0 and cosine 1: x is 5 - 1, y is 5 - 2, and z is 0 + 1.4.
  expect(thing.position).toMatchObject({ x: 4, y: 3, z: 1.4 });
  expect(thing.triggers.onClose).toMatchObject([{ kind: 'text', param: { text: 'Trocar a lâmpada' } }]);
});
