/*
 * Tries WalkableGround on a flat ring with a hole and on a table that stands on bare ground.
 * Floors are added or a bare space is named first, and then the same ground is asked for footing,
 * ways and free sight. Hiding a space or ending a block must change the next answer at once.
 */
import { BoxGeometry, BufferGeometry, Float32BufferAttribute, Mesh } from 'three';
import { expect, it } from 'vitest';
import { WalkableGround } from './walkable';

/** Ten by ten metres with a four by four hole in the middle; every other triangle faces down. */
function ring(): Mesh {
  const corners: number[] = [];
  for (let x = -5; x < 5; x += 1)
    for (let y = -5; y < 5; y += 1) {
      if (x >= -2 && x < 2 && y >= -2 && y < 2) continue;
      corners.push(x, y, 0, x + 1, y, 0, x + 1, y + 1, 0, x, y, 0, x, y + 1, 0, x + 1, y + 1, 0);
    }
  const mesh = new Mesh(
    new BufferGeometry().setAttribute('position', new Float32BufferAttribute(corners, 3)),
  );
  mesh.userData.space = 'ring';
  return mesh;
}

it('knows the floor and its edges', () => {
  const ground = new WalkableGround();
  ground.add([ring()], []);
  // The look starts 1 above the given height and goes 2 down, here from 1.5 to -0.5, so the floor
  // at 0 is met.
  expect(ground.under(-4, 0, 0.5)).toEqual({ z: 0, space: 'ring' });
  expect(ground.under(0, 0, 0)).toBeUndefined();
  expect(ground.under(6, 0, 0)).toBeUndefined();
});

it('leads around a hole without needless turns', () => {
  const ground = new WalkableGround();
  ground.add([ring()], []);
  const way = ground.way({ x: -4.5, y: 0.2, z: 0 }, { x: 4.5, y: 0.3, z: 0 });
  expect(way.length).toBeLessThanOrEqual(3);
  expect(way.at(-1)).toMatchObject({ x: 4.5, y: 0.3 });
  expect(ground.way({ x: -4, y: -4, z: 0 }, { x: 4, y: -4.5, z: 0 })).toHaveLength(1);
});

it('is open where a space has no floor, and ignores what is hidden', () => {
  const ground = new WalkableGround();
  ground.add([ring()], []);
  ground.show('ring', false);
  expect(ground.under(-4, 0, 0)).toBeUndefined();
  ground.bare = 'missing';
  expect(ground.under(-4, 0, 0)).toEqual({ z: 0, space: 'missing' });
  // A real floor that is shown again wins over the bare space, which counts only where no floor is
  // hit.
  ground.show('ring', true);
  expect(ground.under(-4, 0, 0)).toEqual({ z: 0, space: 'ring' });
});

it('has feet go round things that block, and looks end at them until they are gone', () => {
  const ground = new WalkableGround();
  ground.bare = 0;
  const table = new Mesh(new BoxGeometry(3, 1, 0.8));
  table.position.set(0, 0, 0.4);
  table.rotation.z = Math.PI / 2;
  // With its tree ready the table stops looks as soon as it is blocked; otherwise that would wait
  // for a timer, and clear() below would still give 9.
  table.geometry.computeBoundsTree();
  const end = ground.block({ object: table, stopsFeet: true, stopsLooks: true });
  const from = { x: -4, y: 0, z: 0 };
  const ahead = { x: 1, y: 0, z: 0 };
  const eye = { ...from, z: 0.5 };
  // The quarter turn makes the table reach 1.5 along y but 0.5 along x, so 1.4 is on it one way
  // and beside it the other.
  expect([ground.under(0, 1.4, 0), ground.under(1.4, 0, 0)]).toEqual([undefined, { z: 0, space: 0 }]);
  expect(ground.way(from, { x: 4, y: 0, z: 0 }).length).toBeGreaterThan(1);
  // The target lies inside the table, so the way ends at the first free spot found going back in
  // steps of 0.1. With 0 digits anything less than 0.5 away from -0.8 passes.
  expect(ground.way(from, { x: 0, y: 0, z: 0 }).at(-1)!.x).toBeCloseTo(-0.8, 0);
  // From x = -4 to the near side at -0.5 is 3.5; looking past things gives the whole 9.
  expect([ground.clear(eye, ahead, 9), ground.clear(eye, ahead, 9, true)]).toEqual([3.5, 9]);
  end();
  expect(ground.way(from, { x: 4, y: 0, z: 0 })).toHaveLength(1);
  expect(ground.clear(eye, ahead, 9)).toBe(9);
});
