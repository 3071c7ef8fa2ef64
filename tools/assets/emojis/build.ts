/*
 * Makes small PNG pictures from the drawings of an installed emoji package, each named by the
 * number an emoji has here.
 */
import { mkdir } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import sharp from 'sharp';

const OUT = fileURLToPath(new URL('../../../assets/public/game-ui/emojis/', import.meta.url));
/**
 * Node itself looks for the package, so it doesn't matter in which `node_modules` above this
 * folder it lies.
 */
const DRAWINGS = join(dirname(createRequire(import.meta.url).resolve('@lobehub/fluent-emoji-3d/package.json')), 'assets');
const SIZE = 96;

/** What people show over their heads, by its number. 0, 15 and 21 also stand for present, away and muted. */
const emojis: Record<number, string> = {
  0: '1f642',
  1: '1f600',
  2: '1f602',
  3: '1f60d',
  4: '1f60e',
  5: '1f914',
  6: '1f62e',
  7: '1f622',
  8: '1f621',
  9: '1f44d',
  10: '1f44e',
  11: '1f44f',
  12: '1f64c',
  13: '1f44b',
  14: '1f64f',
  15: '1f4a4',
  16: '2764-fe0f',
  17: '1f389',
  18: '1f525',
  19: '1f4a1',
  20: '2753',
  21: '1f507',
  23: '270b',
  24: '2615',
  25: '1f355',
  26: '1f3b8',
  27: '1f483',
  28: '1f3c6',
  29: '2b50',
  30: '1f680',
  31: '1f4f8',
  32: '2705',
};

await mkdir(OUT, { recursive: true });
// Number 2 reads `1f602.webp` and writes `2.png`. Nothing is deleted: the picture of a number
// taken off the list stays in the folder.
for (const [id, letters] of Object.entries(emojis)) {
  await sharp(join(DRAWINGS, `${letters}.webp`)).resize(SIZE).png({ palette: true }).toFile(join(OUT, `${id}.png`));
}
