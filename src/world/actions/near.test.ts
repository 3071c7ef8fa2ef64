/*
 * Checks the near actions from two sides: the registry covers the kinds that the menus offer, and
 * a Closeness enters once per approach. The imports without names matter, as loading those modules
 * is what fills the registry.
 */
import { expect, test, vi } from 'vitest';
import { Entity } from '../../engine/core';
import { actionKind, ITEM_MENUS } from '../../model/actions';
import type { Client } from '../client/client';
import { SEAT_HEIGHT } from '../client/ground';
import '../cloth/actions';
import '.';
import { Closeness } from './near';
import { definedNear } from './registry';

test('whatever can be chosen for those who come near, or point, does something', () => {
  const silent = [...ITEM_MENUS.onClose, ...ITEM_MENUS.onOver].filter(
    ({ kind }) => !definedNear(actionKind(kind)!),
  );
  expect(silent.map(({ kind }) => kind)).toEqual([]);
});

test('whoever comes near a seat sits down on it, once', () => {
  const move = vi.fn();
  const at = { x: 9, y: 0, z: 0 };
  const client = { page: { lg: 'en' }, pose: { at }, walk: { move } } as unknown as Client;
  const triggers = { onClose: [{ kind: 'sittable', param: { dx: 2, dy: 2 } }] };
  const bench = Object.assign(new Entity(), { triggers, place: { x: 1, y: 1, z: 0 } }).translateTo(1, 1, 0);
  const closeness = new Closeness(client, bench);
  // The bench stands at x 1, so these are 8, 1 and 0.5 away: out of reach, then near, then still
  // near, which must not enter again.
  for (const x of [9, 2, 1.5]) {
    at.x = x;
    closeness.check();
  }
  // One call with two equal arguments; toEqual tells -0 from 0, and seatOf negates the rotation.
  expect(move.mock.calls).toEqual([Array(2).fill({ x: 1, y: 1, z: SEAT_HEIGHT, yaw: -0 })]);
});
