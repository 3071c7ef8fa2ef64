/*
 * Checks figures put together from the real part files, without the page or its painter. The parts
 * are read once before the tests, `compose` joins them for a recipe, and `file` writes the result
 * as a model with blank bytes in place of the painted picture. The tests then look at the composed
 * corners, at the bytes, or at what the loader reads back from them. Only the parts of body F and
 * the shared ones are loaded, so composed recipes must have that body.
 */
import { readFileSync } from 'node:fs';
import type { SkinnedMesh } from 'three';
import { MeshoptDecoder } from 'three/examples/jsm/libs/meshopt_decoder.module.js';
import { GLTFLoader } from 'three/examples/jsm/loaders/GLTFLoader.js';
import { beforeAll, expect, test } from 'vitest';
import { compose, partsOf, sizeOf, type Parts } from '../../model/wardrobe/compose';
import { writeGlb } from '../../model/wardrobe/glb';
import { guestFigure, platformPeople } from '../../model/figures';
import { figureFault } from '../../model/own-figure';
import { recipeAt, recipeIn } from '../../model/wardrobe/worn';
import { anybody, BOTTOMS, GLASSES, HAIRS, readRecipe, TOPS, type Recipe } from '../../model/wardrobe/recipe';
import { jointsOf } from './joints';
import { unpacked } from './parts';

const loader = new GLTFLoader().setMeshoptDecoder(MeshoptDecoder);
/** A painted face takes so many bytes at most. */
const TEXTURE = 46_000;

async function read(file: string): Promise<SkinnedMesh[]> {
  // A Buffer from Node may be a window on a larger block of memory; the copy makes `.buffer` hold
  // just the bytes of this file.
  const bytes = readFileSync(new URL(`../../../assets/public/creator/${file}.glb`, import.meta.url));
  const { scene } = await loader.parseAsync(Uint8Array.from(bytes).buffer, '');
  const meshes: SkinnedMesh[] = [];
  scene.traverse((node) => {
    if ((node as SkinnedMesh).isSkinnedMesh) meshes.push(node as SkinnedMesh);
  });
  return meshes;
}

let meshes: SkinnedMesh[];
let parts: Parts;
beforeAll(async () => {
  // Promise.all and flat keep the order, so the meshes of F come first and `file` takes its
  // skeleton from them through `meshes[0]`.
  meshes = (await Promise.all(['F', 'all'].map(read))).flat();
  parts = unpacked(meshes);
});

const file = (recipe: Recipe) =>
  writeGlb({
    near: compose(recipe, parts),
    far: compose(recipe, parts, 'far'),
    joints: jointsOf(meshes[0]!.skeleton),
    size: sizeOf(recipe),
    texture: { bytes: new Uint8Array(TEXTURE), type: 'image/jpeg' },
    recipe,
  });

const person: Recipe = { ...anybody(() => 0.5), body: 'F', beard: true };
/**
 * Every combination of these four fields; all else, such as body, beard and print, stays as in
 * `person`.
 */
const all = HAIRS.flatMap((hair) =>
  GLASSES.flatMap((glasses) =>
    TOPS.flatMap((top) => BOTTOMS.map((bottom): Recipe => ({ ...person, hair, glasses, top, bottom }))),
  ),
);

test('there is something to see of every part that can be chosen, from near and from afar', () => {
  const names = new Set(all.flatMap(partsOf));
  // A mesh is named after its part, then one word in small letters, then '-far' for the distant
  // form. The word can't contain a hyphen, so a distant mesh never passes for a near one. A part
  // that lacks both forms is listed twice.
  const missing = [...names].flatMap((name) =>
    ['', '-far'].filter((end) => !meshes.some((mesh) => RegExp(`^${name}-[a-z]+${end}$`).test(mesh.name))),
  );
  expect(missing).toEqual([]);
});

test('the heaviest figure can be worn and weighs less than 400 KB', () => {
  // Three numbers to a corner, which doesn't matter for comparing. Only the near form counts here,
  // though the file holds both.
  const corners = (recipe: Recipe) => compose(recipe, parts).positions.length;
  const heaviest = all.reduce((a, b) => (corners(a) < corners(b) ? b : a));
  const bytes = file(heaviest);
  expect(figureFault(bytes)).toBeUndefined();
  expect(bytes.length).toBeLessThan(400_000);
});

test('hair that falls below the shoulders covers the hood there', () => {
  const back = (hair: Recipe['hair']) => {
    // Positions lie as x, y, z in one row: index 2 of each three is the depth, and the number
    // before it the height. Only corners between 1.38 and 1.46 high are compared, and the smallest
    // depth is the one furthest back. With no corner in that band the result would be Infinity.
    const { positions } = compose({ ...person, build: 0, hair, top: 'hoodie' }, parts);
    const depths = positions.filter(
      (_, i) => i % 3 === 2 && positions[i - 1]! > 1.38 && positions[i - 1]! < 1.46,
    );
    return Math.min(...depths);
  };
  // The margin asks for hair that lies clearly behind the hood, as equal depths would let the
  // cloth show through.
  expect(back('waves')).toBeLessThan(back('none') - 0.005);
});

test('the file shows what was put together, bound to the same bones', async () => {
  const near = compose(person, parts);
  const model = file({ ...person, height: 1 });
  // Pictures can't be decoded here.
  const { scene } = await loader.parseAsync(withoutPicture(model), '');
  const body = scene.getObjectByName('Body') as SkinnedMesh;
  expect(body.geometry.attributes.position!.count).toBe(near.positions.length / 3);
  expect(Object.keys(body.morphTargetDictionary!)).toEqual([...near.morphs.keys()]);
  // The position of a skinned corner is worked out from the world matrices of the bones, which are
  // not up to date after loading.
  scene.updateMatrixWorld(true);
  const [x, y, z] = near.positions;
  const at = body.getVertexPosition(0, body.position.clone());
  const size = sizeOf({ ...person, height: 1 });
  // The figure in the file is scaled by its size, the composed one isn't, so the size is divided
  // out before comparing to four decimals.
  expect(at.toArray().map((value) => value / size)).toEqual(
    [x, y, z].map((value) => expect.closeTo(value!, 4)),
  );
});

test('whoever changes their figure begins with its own choices, whoever made it', () => {
  expect(recipeIn(file(person))).toEqual(person);
  // Anybody may upload a file that says anything.
  const odd = readRecipe({ ...person, hair: 'antlers', build: 40, topColour: 'url(x)' })!;
  // Unknown hair gives way to a known one, build ends within -1 to 1, and the colour is again one
  // that begins with '#'.
  expect([HAIRS.includes(odd.hair), Math.abs(odd.build) <= 1, odd.topColour[0]]).toEqual([true, true, '#']);
  const modelOf = (who: string) => platformPeople.find(({ id }) => id === who)!.model;
  // The second address has its slashes written as %2F, which the pattern in `recipeAt` accepts
  // too.
  const urls = [modelOf('maya'), encodeURIComponent(modelOf('rui')), guestFigure('-7').model];
  expect(urls.map((url) => recipeAt(url)?.body)).toEqual(['F', 'M', 'F']);
});

function withoutPicture(model: Uint8Array): ArrayBuffer {
  // This decoding gives one character for each byte, so a place in the text is also a place in the
  // bytes.
  const text = new TextDecoder('latin1').decode(model);
  const found = /"baseColorTexture":\{"index":0\}/.exec(text)!;
  // The replacement must be exactly as long as what it covers, since the file records the lengths
  // of its blocks: 21 characters are filled up to 30 with spaces, which JSON ignores.
  const blank = `"roughnessFactor":0.7`.padEnd(found[0].length);
  return Uint8Array.from(model, (byte, i) =>
    i >= found.index && i < found.index + blank.length ? blank.charCodeAt(i - found.index) : byte,
  ).buffer;
}
