import { expect, it, test } from 'vitest';
import { editsRoom, holdsKey, ownsItem, runsRoom, type Bag, type Grounds } from './rights';

const grounds: Grounds = {
  room: { user: 'otto', admin: ['rita', 5 as unknown as string], key: 'gold' },
  plot: { owner: 'tina' },
  event: { admins: ['eva'], promoter: 'paulo' },
  company: {
    workers: [
      { uid: 'carla', kind: 1, admin: true },
      { uid: 'walter', kind: 1 },
    ],
  },
  home: { admins: ['dora'] },
};

it.each([
  ['otto', true],
  ['rita', true],
  ['tina', true],
  ['eva', true],
  ['carla', true],
  ['dora', true],
  ['paulo', false],
  ['walter', false],
  ['', false],
  // A guest whose number stands in a list is still a guest.
  ['5', false],
])('%s edits the room: %s', (uid, may) => {
  expect(editsRoom({ uid }, grounds)).toBe(may);
});

it.each<[what: string, bag: Bag, opens: boolean]>([
  ['an item of the key’s name', [{ name: 'gold' }], true],
  ['a key for this room', [{ name: 'x', param: { room: 'gold' } }], true],
  ['a key for another door', [{ name: 'x', param: { door: 'tin', room: 'gold' } }], false],
  ['nothing', [], false],
])('%s in the bag opens the room and lets its holder run it: %s', (_what, bag, opens) => {
  expect(holdsKey({ uid: 'kai' }, 'gold', bag)).toBe(opens);
  expect(runsRoom({ uid: 'kai' }, grounds, bag)).toBe(opens);
  expect(editsRoom({ uid: 'kai' }, grounds)).toBe(false);
});

test('what belongs to nobody gives nobody rights', () => {
  const nameless = [{ name: '' }, {}];
  expect(holdsKey({ uid: 'kai' }, undefined, nameless)).toBe(false);
  expect(holdsKey({ uid: 'kai' }, '', nameless)).toBe(false);
  expect(ownsItem({ uid: '' }, { owner: '' })).toBe(false);
  expect(editsRoom(undefined, { room: {} })).toBe(false);
});
