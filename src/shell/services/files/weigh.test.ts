/*
 * These tests build tiny model files in memory and check how weigh counts triangles and how
 * exceeds compares the result with the two limits. A made-up description is wrapped in a binary
 * header, weighed once for a single node and once for twenty. A real model from the assets folder
 * and a blob of plain text then cover the ordinary file and the refused one.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { exceeds, GOOD, MOST, NoModel, weigh } from './weigh';

/** A model's file with nothing in it but its description. */
function model(description: object): Blob {
  // Taken as bytes, not characters: the header must give the length in bytes, because weigh slices
  // the file by it.
  const text = Buffer.from(JSON.stringify(description));
  const head = Buffer.alloc(20);
  // Five little-endian words at offsets 0, 4, 8, 12 and 16. weigh looks at the first, fourth and
  // fifth: the mark, the length of the description and the kind of part. It passes over the other
  // two.
  for (const [at, value] of [0x46546c67, 2, 20 + text.length, text.length, 0x4e4f534a].entries())
    head.writeUInt32LE(value, at * 4);
  return new Blob([new Uint8Array(Buffer.concat([head, text]))]);
}

test('a model weighs what is drawn of it, as often as it is drawn', async () => {
  const accessors = [{ count: 300_000 }, { count: 12 }];
  // Without a mode the points are separate triangles: 300,000 / 3 = 100,000. Mode 1 draws lines
  // and adds nothing. Mode 5 is a strip without indices, so its positions count: 12 - 2 = 10.
  const meshes = [
    { primitives: [{ indices: 0 }, { mode: 1, indices: 1 }, { mode: 5, attributes: { POSITION: 1 } }] },
  ];
  // The second node has no mesh and must add nothing.
  const once = await weigh(model({ accessors, meshes, nodes: [{ mesh: 0 }, {}] }));
  expect(once.triangles).toBe(100_010);
  // Ten triangles above GOOD are enough to exceed it, since either measure alone decides; the
  // file's size is negligible here.
  expect([exceeds(once, GOOD), exceeds(once, MOST)]).toEqual([true, false]);
  // The mesh is stored once but stands in twenty places: 20 × 100,010 = 2,000,200, which is above
  // the 1,500,000 of MOST.
  const often = await weigh(model({ accessors, meshes, nodes: Array(20).fill({ mesh: 0 }) }));
  expect(exceeds(often, MOST)).toBe(true);
});

test('the models of the platform are light, and a picture is none', async () => {
  // The path is relative to the working directory, so the tests have to be run from the folder
  // that holds assets.
  const lantern = new Blob([new Uint8Array(readFileSync('assets/public/items/lantern.glb'))]);
  const weight = await weigh(lantern);
  expect(weight.triangles).toBeGreaterThan(10);
  expect(exceeds(weight, GOOD)).toBe(false);
  // Longer than the 20 bytes of a header, so it is the wrong mark that gets it refused and not a
  // lack of bytes.
  await expect(weigh(new Blob(['PNG, or anything else that is long enough']))).rejects.toThrow(NoModel);
});
