/*
 * Puts things down one after another and checks the distances between the places found. Without a
 * facing the places are whole tiles around the user, and things in one column must also leave room
 * for each other's height. With a facing they are points in rows before the user, where distance
 * alone counts.
 */
import { expect, test } from 'vitest';
import type { ItemDocument } from '../../../model/item';
import { freeSpot } from './free-spot';

// The second value is the facing: undefined chooses tiles, while 0 is a real direction, towards
// smaller y.
test.each([
  ['on tiles', undefined],
  ['in space', 0],
])('what is put down one after the other %s stands apart and near', (_where, facing) => {
  const user = { x: 1.5, y: 1.5, z: 0 };
  const things: ItemDocument[] = [];
  for (let count = 0; count < 12; count++) {
    const position = freeSpot(user, things, facing);
    const far = ({ x = 0, y = 0 }: { x?: number; y?: number } = {}) =>
      Math.hypot(x - position.x, y - position.y);
    // Two unmeasured things of width 0.9 must be (0.9 + 0.9) / 2 = 0.9 apart; 0.85 leaves some
    // slack.
    expect(things.filter((thing) => far(thing.position as typeof user) < 0.85)).toEqual([]);
    expect(far(user)).toBeLessThan(6);
    if (facing === undefined) {
      expect(position).toEqual({ x: position.x | 0, y: position.y | 0, z: 0 });
      // A chair hides what stands right behind it.
      const column = things.map((thing) => thing.position as typeof user).filter(({ x }) => x === position.x);
      // Neither height is given, so both count as 2, and a distance of exactly 2 is allowed.
      expect(column.filter(({ y }) => Math.abs(y - position.y) < 2)).toEqual([]);
    }
    things.push({ position } as ItemDocument);
  }
});

test('a new thing doesn’t land inside a model that nobody has measured', () => {
  const user = { x: 0, y: 0, z: 0 };
  const sofa = { model: 'model-7', position: freeSpot(user, [], 0) } as ItemDocument;
  const next = freeSpot(user, [sofa], 0);
  const at = sofa.position as typeof user;
  // An unmeasured model counts as 2 wide, so the gap is at least (0.9 + 2) / 2 = 1.45.
  expect(Math.hypot(next.x - at.x, next.y - at.y)).toBeGreaterThan(1.4);
});

test('on tiles there is room on the other side, where the near one is taken', () => {
  const table = { dimension: { x: 2, y: 1, z: 1 }, position: { x: 8, y: 3, z: 0 } } as ItemDocument;
  // The user stands on tile 6/3. Tile 7/3 is 1 from the table, less than the needed (0.9 + 2) / 2
  // = 1.45, so the equally near 5/3 is taken.
  expect(freeSpot({ x: 6.5, y: 3.5, z: 0 }, [table])).toEqual({ x: 5, y: 3, z: 0 });
});

test('on tiles nothing is put right behind or before a tall thing', () => {
  const user = { x: 1, y: 1, z: 0 };
  const lamp = { dimension: { x: 0.5, y: 0.5, z: 2 } } as ItemDocument;
  const things: ItemDocument[] = [{ ...lamp, position: { x: 2, y: 2, z: 0 } } as ItemDocument];
  // Width and height are passed as the lamp's own, since `freeSpot` knows only the things already
  // there.
  for (let count = 0; count < 4; count++)
    things.push({ ...lamp, position: freeSpot(user, things, undefined, 0.5, 2) } as ItemDocument);
  const spots = things.map(({ position }) => position as typeof user);
  for (const one of spots)
    for (const other of spots)
      if (one !== other && one.x === other.x) expect(Math.abs(one.y - other.y)).toBeGreaterThanOrEqual(2);
});
