import { existsSync } from 'node:fs';
import sharp from 'sharp';
import { describe, expect, it } from 'vitest';
import { PARTICLE_PICTURES, PARTICLE_PRESETS } from '../src/model/actions/kinds/particle-presets';
import { readParam } from '../src/model/actions';
import { EMOJIS } from '../src/shell/host/emojis/emojis';
import { DEFAULT_WORLD, publicFile, storedFile } from './kit/files';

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

describe('the default assets', () => {
  it.each(sheets)('%s has %i by %i cells', async (file, columns, rows, shape) => {
    const { width, height } = await sharp(file).metadata();
    expect([width % columns, height % rows]).toEqual([0, 0]);
    expect(width / columns / (height / rows)).toBe(shape);
  });

  it('hold a picture for every emoji and every preset of particles', () => {
    const pictures = [
      ...EMOJIS.map(({ id }) => publicFile(`game-ui/emojis/${id}.png`)),
      ...PARTICLE_PRESETS.map(({ param }) => readParam('particles', param()).renderer.texture).map(particles),
      ...PARTICLE_PICTURES.map(({ url }) => particles(url)),
    ];
    expect(pictures.filter((file) => !existsSync(file))).toEqual([]);
  });
});
