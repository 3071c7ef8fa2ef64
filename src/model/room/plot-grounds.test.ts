/*
 * Checks where the ground of a plot blocks the way, and how that ground is moved or replaced. The
 * walls follow from the picture that lies there, so each case changes only fields of the room and
 * then asks single tiles.
 */
import { expect, it, test } from 'vitest';
import {
  covers,
  givenGround,
  groundWalls,
  movePicture,
  plotOnMap,
  withFlatPicture,
  type RoomRecord,
} from '.';

/**
 * The fixed id settles the ground: its last six digits give 2, hence 2.webp.
 */
const plot: RoomRecord = { ...plotOnMap('Rua', 'nft', { lat: 0, lng: 0 }), id: '1709330000002' };
const ground = givenGround(plot)!;
const isFree = (room: RoomRecord, x: number, y: number) =>
  !groundWalls(room).some((wall) => covers(wall, x, y));

// False means that the house's walls stand: tile 3, 5 lies in its front beside the door, which
// spans x 5 to 8, and 1, 2 in its left wall.
it.each<[what: string, change: Partial<RoomRecord>, free: boolean]>([
  ['an untouched plot', {}, false],
  ['a house that was moved', { background2d: [{ bg: ground, x: 20, y: 0 }] }, true],
  ['a floor without a house', { background2d: [{ bg: '/assets/plots/grounds/open-deck.webp' }] }, true],
  ['a picture of somebody’s own', { background2d: [{ bg: 'plan.png' }] }, true],
  ['an older room', { nft: undefined }, true],
  ['rubbish', { background2d: 'house' as unknown as [] }, true],
])('walls stand where %s shows them', (_, change, free) => {
  const room = { ...plot, ...change };
  // Where people come in, and through the door.
  for (const line of [3, 5, 7]) expect(isFree(room, 6, line)).toBe(true);
  // Beside the door, and at the side of the room.
  expect([isFree(room, 3, 5), isFree(room, 1, 2)]).toEqual([free, free]);
});

test('a ground can be moved, and gives way to whatever is laid next', () => {
  const moved = { ...plot, ...movePicture(plot, 0, { x: 3, y: 1 }) };
  expect(moved.background2d).toEqual([{ bg: ground, x: 3, y: 1 }]);
  expect(withFlatPicture(moved, 'plan.png')).toEqual({ background2d: [{ bg: 'plan.png', x: 0, y: 0 }] });
});
