/*
 * Runs a table of three-way merges, in which two edited states of one record are combined against
 * the state both started from. Each row holds a label, the common start, the two edits and the
 * expected result, and one shared callback checks them all. The rows share a few fixtures without
 * ids, so those entries can only be matched by content, kind and place.
 */
import { expect, test } from 'vitest';
import { merge } from './merge';

/**
 * An edited `param` with the same `kind` at the same place still counts as this action; another
 * `kind` there counts as one removed and one added.
 */
const door = { kind: 'door', param: { to: '1' } };
const link = { kind: 'openLink', param: { link: '/a' } };
const lamp = { kind: 'light', param: { on: true } };
/**
 * With no `kind` to differ, place decides: `wall(3)` is new in its row only because `wall(2)`,
 * matched by content, already claims place 1.
 */
const wall = (x: number) => ({ x, y: 1, w: 1, h: 1, v: 1 });

// Where both add id 1, mine moves to the next free number, 2, and theirs keeps 1.
test.each<[what: string, before: object, mine: object, theirs: object, merged: object]>([
  [
    'other fields of one object',
    { textures: { icons: [{ id: 1 }] } },
    { textures: { icons: [{ id: 1 }], images: [{ id: 5 }] } },
    { textures: { icons: [{ id: 1 }, { id: 2 }] } },
    { textures: { icons: [{ id: 1 }, { id: 2 }], images: [{ id: 5 }] } },
  ],
  [
    'entries of one list: one is changed, one removed, two are added',
    { list: [{ id: 'a', n: 1 }, { id: 'b' }] },
    { list: [{ id: 'a', n: 2 }, { id: 'b' }, { id: 'c' }] },
    { list: [{ id: 'a', n: 1 }, { id: 'd' }] },
    { list: [{ id: 'a', n: 2 }, { id: 'c' }, { id: 'd' }] },
  ],
  ['a field that is taken away', { a: 1, b: 1 }, { b: 1 }, { a: 1, b: 2 }, { b: 2 }],
  [
    'an entry that one removes and the other changes',
    { l: [{ id: 1 }] },
    { l: [] },
    { l: [{ id: 1, n: 2 }] },
    { l: [] },
  ],
  [
    'actions, which have no ids',
    { onClick: [door] },
    { onClick: [door, link] },
    { onClick: [{ ...door, param: { to: '2' } }], onClose: [lamp] },
    { onClick: [{ ...door, param: { to: '2' } }, link], onClose: [lamp] },
  ],
  [
    'one action replaced by another kind',
    { l: [door] },
    { l: [link] },
    { l: [door, lamp] },
    { l: [link, lamp] },
  ],
  [
    'two pictures added under the same number',
    { l: [{ id: 0 }] },
    { l: [{ id: 0 }, { id: 1, name: 'mine' }] },
    { l: [{ id: 0 }, { id: 1, name: 'theirs' }] },
    { l: [{ id: 0 }, { id: 2, name: 'mine' }, { id: 1, name: 'theirs' }] },
  ],
  [
    'painted walls',
    { l: [wall(1), wall(2)] },
    { l: [wall(2), wall(3)] },
    { l: [wall(1), wall(2), wall(9)] },
    { l: [wall(2), wall(3), wall(9)] },
  ],
  [
    'people on a list',
    { admin: ['a', 'b'] },
    { admin: ['b'] },
    { admin: ['a', 'b', 'c'] },
    { admin: ['b', 'c'] },
  ],
  [
    'a new order',
    { l: ['a', 'b', 'c'] },
    { l: ['c', 'a', 'b'] },
    { l: ['a', 'b', 'c', 'd'] },
    { l: ['c', 'd', 'a', 'b'] },
  ],
  [
    'a thing moved by both stands where one of them put it',
    { at: { x: 0, y: 0, z: 0 }, name: 'a' },
    { at: { x: 5, y: 0, z: 0 }, name: 'a' },
    { at: { x: 0, y: 7, z: 0 }, name: 'b' },
    { at: { x: 5, y: 0, z: 0 }, name: 'b' },
  ],
])('two people change %s', (_what, before, mine, theirs, merged) => {
  // Without a fourth argument `mine` wins conflicts, so swapping the two edits changes some
  // results. List order counts here, key order doesn't.
  expect(merge(before, mine, theirs)).toEqual(merged);
});
