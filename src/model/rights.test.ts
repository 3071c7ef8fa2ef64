/*
 * Checks who may edit or run a room, open a door or own a thing, and which world and company count
 * where a record names none. The cases pair each right with something that merely resembles it,
 * such as a thing named like a key.
 */
import { expect, it, test } from 'vitest';
import { DEFAULT_WORLD, KEY_RECIPE, platform } from './platform';
import {
  companyOf,
  editsRoom,
  holdsKey,
  ownsItem,
  runsRoom,
  worldOf,
  type Bag,
  type Grounds,
} from './rights';

/**
 * One person for each way to edit the room: its owner and list, the plot, the event, the company,
 * the default world. The promoter and the plain worker are there to be refused.
 */
const grounds: Grounds = {
  room: { id: '1', user: 'otto', admin: ['rita', 5 as unknown as string], key: 'gold' },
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

// The key 'gold' is matched through the recipe or `param`, not by the item's own name. Where
// `param` has both a door and a room, the door counts: 'tin' wins over 'gold'.
it.each<[what: string, bag: Bag, opens: boolean]>([
  ['what the key’s recipe makes, called otherwise by now', [{ name: 'x', recipeId: '7' }], true],
  ['what a recipe makes that is read in another language', [{ name: 'x', recipeId: '9' }], true],
  ['a thing that somebody called like the key', [{ name: 'gold', recipeId: '8' }, { name: 'gold' }], false],
  ['a key for this door', [{ recipeId: KEY_RECIPE, param: { room: 'gold' } }], true],
  ['a key for another door', [{ recipeId: KEY_RECIPE, param: { door: 'tin', room: 'gold' } }], false],
  ['a thing that says it is a key', [{ name: 'x', param: { door: 'gold' } }], false],
])('%s in the bag opens the door: %s', (_what, bag, opens) => {
  // Ids are numbers here and text in the bag, so they must be compared as text. Recipe 9 matches
  // because one wording holds both its name and the key.
  const recipes = [
    { id: 7, name: 'gold' },
    { id: 8, name: 'tin' },
    { id: 9, name: 'oro', wording: [{ en: 'gold', es: 'oro' }] },
  ];
  expect(holdsKey({ uid: 'kai' }, 'gold', bag, recipes)).toBe(opens);
});

it.each<[what: string, bag: Bag, runs: boolean]>([
  ['its key, called otherwise by now', [{ name: 'x', recipeId: KEY_RECIPE, param: { room: '1' } }], true],
  ['a key of another room', [{ name: 'gold', recipeId: KEY_RECIPE, param: { room: '2' } }], false],
  ['a common thing of the key’s name', [{ name: 'gold' }], false],
  ['the title of the room', [{ name: 'x', recipeId: 'title', param: { room: '1' } }], false],
])('%s in the bag lets its holder run the room: %s', (_what, bag, runs) => {
  expect(runsRoom({ uid: 'kai' }, grounds, bag)).toBe(runs);
  // The key lets its holder run the room, but never edit it.
  expect(editsRoom({ uid: 'kai' }, grounds)).toBe(false);
});

// Without the early checks, an undefined owner would equal an undefined uid, and '' would equal
// ''.
test('what belongs to nobody gives nobody rights', () => {
  const nameless = [{ name: '' }, {}];
  expect(holdsKey({ uid: 'kai' }, undefined, nameless)).toBe(false);
  expect(holdsKey({ uid: 'kai' }, '', nameless)).toBe(false);
  expect(ownsItem({ uid: '' }, { owner: '' })).toBe(false);
  expect(editsRoom(undefined, { room: {} })).toBe(false);
});

// Also '0', NaN and an empty object count as naming nothing, not as ids.
it.each([undefined, null, '', 0, '0', NaN, false, {}])(
  'a room that names %j is the platform’s own',
  (none) => {
    const named = { event: none, company: none };
    expect([worldOf(named), companyOf(named)]).toEqual([DEFAULT_WORLD, platform.company]);
  },
);
