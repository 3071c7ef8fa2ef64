/*
 * Checks the assets that lie on disk, without building them: their weight, the ground in the
 * models, the cell grids of the sheets, and whether the pictures that the code names exist. The
 * tables of sheets and places are filled while the module loads, because `it.each` needs its rows
 * before a test runs. An unreadable rooms folder or a malformed place file therefore fails the
 * whole file, not one test.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { NodeIO } from '@gltf-transform/core';
import { ALL_EXTENSIONS } from '@gltf-transform/extensions';
import { MeshoptDecoder } from 'meshoptimizer';
import sharp from 'sharp';
import { describe, expect, it } from 'vitest';
import { PARTICLE_PICTURES, PARTICLE_PRESETS } from '../src/model/actions/kinds/particle-presets';
import { readParam } from '../src/model/actions';
import type { PlaceFile } from '../src/model/place-file';
import { leanForm } from '../src/model/room/first-form';
import { EMOJIS } from '../src/shell/host/emojis/emojis';
import { DEFAULT_WORLD, publicFile, storedFile } from './kit/files';
import { readable } from './kit/repacked';
import { tooHeavy } from './sizes';

const tilesets = `${DEFAULT_WORLD}/tilesets`;

/** Sheets that the world cuts into equal cells. A picture of another shape would show halves of two of them. */
const sheets: [file: string, columns: number, rows: number, shape: number][] = [
  [storedFile(`${tilesets}/collision.png`), 1, 1, 2],
  [storedFile(`${tilesets}/colors.png`), 16, 1, 2],
  [storedFile(`${tilesets}/transparency.png`), 2, 1, 2],
  [storedFile(`${tilesets}/colorstransp.png`), 16, 1, 2],
  [storedFile(`${DEFAULT_WORLD}/clickme.png`), 5, 6, 1],
  [storedFile('healthbar/health.png'), 1, 10, 5],
  ...['numbers', 'numbers-toon', 'confetti', 'confetti-toon', 'magic-explosion', 'rocks'].map(
    (name): [string, number, number, number] => [publicFile(`particles/textures/${name}.webp`), 5, 2, 1],
  ),
];

const particles = (address: string) => publicFile(address.replace('assets/', ''));

/**
 * A folder without a place.json is passed over. The spaces of all the others end up in one flat
 * list, a test for each.
 */
const places = readdirSync(publicFile('rooms'))
  .map((name) => publicFile(`rooms/${name}/place.json`))
  .filter((file) => existsSync(file))
  .flatMap((file) => (JSON.parse(readFileSync(file, 'utf8')) as PlaceFile).spaces);

/** Where one can walk and sit in a model. */
async function footing(address: string) {
  const io = new NodeIO().registerExtensions(ALL_EXTENSIONS);
  // The decoder is WebAssembly and has to be ready before a compressed model is read.
  await MeshoptDecoder.ready;
  const model = await io
    .registerDependencies({ 'meshopt.decoder': MeshoptDecoder })
    .readBinary(readable(readFileSync(publicFile(address.replace('/assets/', '')))));
  const nodes = model.getRoot().listNodes();
  // Only the first primitive counts. A model without this node or its mesh throws here, which
  // fails the test.
  const [ground] = nodes
    .find((node) => node.getName() === 'Ground&wk')!
    .getMesh()!
    .listPrimitives();
  // Raw arrays are compared, so the same floor with its vertices or seats in another order counts
  // as different.
  return {
    floor: [ground!.getAttribute('POSITION')!.getArray(), ground!.getIndices()!.getArray()],
    seats: nodes.filter((node) => node.getName().endsWith('&st')).map((node) => node.getTranslation()),
  };
}

describe('the default assets', () => {
  it('are no heavier than those who clone them and those who first come should wait for', async () => {
    expect(await tooHeavy()).toEqual({});
  });

  it.each(places.map(({ model }) => model))(
    '%s stands on the same ground as its lean form',
    async (model) => {
      expect(await footing(leanForm(model)!)).toEqual(await footing(model));
    },
  );

  it.each(sheets)('%s has %i by %i cells', async (file, columns, rows, shape) => {
    const { width, height } = await sharp(file).metadata();
    // Both remainders must be 0, or the cell edges would fall between pixels.
    expect([width % columns, height % rows]).toEqual([0, 0]);
    // The shape is a cell's width over its height: 1 column and 10 rows at 500 by 1000 pixels make
    // cells of 500 by 100, which is 5.
    expect(width / columns / (height / rows)).toBe(shape);
  });

  it('hold a picture for every emoji and every preset of particles', () => {
    const pictures = [
      ...EMOJIS.map(({ id }) => publicFile(`game-ui/emojis/${id}.png`)),
      ...PARTICLE_PRESETS.map(({ param }) => readParam('particles', param()).renderer.texture).map(particles),
      ...PARTICLE_PICTURES.map(({ url }) => particles(url)),
    ];
    // Comparing the list of missing files with an empty one makes a failure name all of them at
    // once.
    expect(pictures.filter((file) => !existsSync(file))).toEqual([]);
  });
});
