import { expect, test } from 'vitest';
import type { ItemDocument } from '../../../model/item';
import { freeSpot } from './free-spot';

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
    expect(things.filter((thing) => far(thing.position as typeof user) < 0.85)).toEqual([]);
    expect(far(user)).toBeLessThan(6);
    if (facing === undefined) expect(position).toEqual({ x: position.x | 0, y: position.y | 0, z: 0 });
    things.push({ position } as ItemDocument);
  }
});
