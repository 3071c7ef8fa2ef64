/*
 * Follows what People sends to the world when walking, leaving and changing space overlap with the
 * reading of a record. The world here notes each message as a short line of kind, uid and x. The
 * profile stays pending until answer is called, so a test can choose what happens before the
 * record arrives.
 */
import { beforeEach, expect, test } from 'vitest';
import type { PositionDocument } from '../../../model/position';
import type { UserRecord } from '../../../model/user';
import type { WorldPort } from '../core/world-port';
import { People } from './people';

let sent: string[];
let answer: (record: UserRecord | undefined) => void;
let people: People;

const world: WorldPort = {
  send: (kind, ...[fields]) => {
    // The place may lie inside the user or be the user object itself, so x is read from whichever
    // is there.
    const { user } = fields as unknown as { user: PositionDocument & { position?: PositionDocument } };
    sent.push(`${kind} ${user.uid} ${(user.position ?? user).x}`);
  },
};
const at = (uid: string, x: number): PositionDocument => ({ uid, x, y: 0 });
const settled = () => new Promise((resolve) => setTimeout(resolve));

beforeEach(() => {
  sent = [];
  people = new People({
    world,
    // Only the resolver of the latest read is kept.
    profile: () => new Promise((resolve) => (answer = resolve)),
    guestName: () => 'Visitante',
    guestLook: () => '/guest.glb',
    changed: () => undefined,
  });
});

test('somebody who walks while their record is read is introduced once, at the latest place', async () => {
  // Not awaited: both calls come before the record, and the introduction must use x 2, the later
  // one.
  void people.put(at('ana', 1));
  void people.put(at('ana', 2));
  answer({ uid: 'ana', full_name: 'Ana' });
  await settled();
  await people.put(at('ana', 3));
  expect(sent).toEqual(['addUser ana 2', 'updateUser ana 3']);
});

test('who has left before the record came is not introduced', async () => {
  void people.put(at('ana', 1));
  people.remove('ana');
  answer({ uid: 'ana' });
  await settled();
  expect(sent).toEqual([]);
});

test('after another space was looked at, only those who are seen there stay', async () => {
  // Nobody calls answer here, so these two awaits end only if such uids are introduced without
  // waiting for a profile.
  await people.put(at('-1', 1));
  await people.put(at('-2', 2));
  people.keep(['-2']);
  // An update and not a second introduction shows that keep left this one known.
  await people.put(at('-2', 4));
  expect(sent).toEqual(['addUser -1 1', 'addUser -2 2', 'removeUser -1 1', 'updateUser -2 4']);
});
