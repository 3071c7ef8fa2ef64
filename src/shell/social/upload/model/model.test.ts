/*
 * Tests the model code on real GLB files from the assets and on plain boxes: that stoodUp rewrites
 * only a file's description, that isMarked tells built rooms from other models, and where placesOf
 * puts a model and its visitors.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { placesOf } from './model-plan';
import { isMarked, stoodUp } from './upright';

/**
 * The path is relative, so the tests have to run from the folder that holds assets.
 */
const modelAt = (path: string) => new Blob([new Uint8Array(readFileSync(`assets/public/${path}`))]);

test('a model is turned as a whole, and stays a whole file', async () => {
  const model = modelAt('items/lantern.glb');
  const before = new DataView(await model.arrayBuffer());
  const turned = await stoodUp(model, { turned: true, scale: 2 });
  const after = new DataView(await turned.arrayBuffer());
  // A GLB has 12 bytes of header and 8 before its first chunk; the number at byte 12 is that
  // chunk's length. The sum is where the description ends.
  const meshes = (file: DataView) => 20 + file.getUint32(12, true);
  // Byte 8 holds the length of the whole file, which has to grow with the description.
  expect(after.getUint32(8, true)).toBe(turned.size);
  // Chunks of a GLB begin at multiples of four, hence the padding with spaces.
  expect(meshes(after) % 4).toBe(0);
  // Everything after the description has to be the same, byte for byte.
  expect(new Uint8Array(after.buffer, meshes(after))).toEqual(new Uint8Array(before.buffer, meshes(before)));
  const { scenes, nodes } = JSON.parse(await turned.slice(20, meshes(after)).text());
  // The scene's list holds a single index, and a list of one number used as a key reads as that
  // number. The new node has the former roots as its children.
  expect(nodes[scenes[0].nodes]).toMatchObject({ children: [0, 1], scale: [2, 2, 2] });
});

test('what was built for the world is known by its marks', async () => {
  expect(await isMarked(modelAt('rooms/cinema/room.glb'))).toBe(true);
  expect(await isMarked(modelAt('items/lantern.glb'))).toBe(false);
});

const box = (min: number[], max: number[]) => {
  const [from, to] = [min, max].map(([x = 0, y = 0, z = 0]) => ({ x, y, z }));
  return { min: from!, max: to! };
};

// The hall is 3.2 high and reaches 0.2 under the line, less than a quarter, so it isn't lifted;
// its narrower side of 8 is at least 6, so one comes in at the middle. The statue reaches 2 of its
// 4 under the line and is lifted by 2. Being 2 wide, it is seen from outside, at y = 2 / 2 + 4 =
// 5.
test.each([
  ['a hall with its floor under the line', box([0, 0, -0.2], [10, 8, 3]), [-5, -4, 0], [0, 0, 0]],
  ['a statue around its own middle', box([-1, -1, -2], [1, 1, 2]), [0, 0, 2], [-1.2, 5, 0]],
])('one comes in where one can look around: %s', (_, size, stands, comesIn) => {
  const { scene, entrance } = placesOf({ box: size, isBuilt: false });
  // Adding 0 turns -0 into 0, which toEqual would tell apart; the statue's middle gives -0.
  const near = (point: typeof scene) => [point.x, point.y, point.z].map((length) => length + 0);
  expect([near(scene), near(entrance)]).toEqual([stands, comesIn]);
});
