/*
 * Shrinks the pictures below `assets` and lays them in rows on one JPEG. Each is rendered before
 * it is placed, because its real width decides where the next one goes, and the sheet's height is
 * known only after the last.
 */
import { readdir } from 'node:fs/promises';
import { join } from 'node:path';
import sharp from 'sharp';
import { ROOT, save } from './kit/files';

const WIDTH = 1500;
const HEIGHT = 74;
const GAP = 8;

/** People, places, items and the front page have sheets or pictures of their own. */
const ELSEWHERE =
  /^(public\/(characters|people|rooms|items|furniture|site)|storage\/(avatars|userprofile))\//;

async function pictures(): Promise<string[]> {
  const folder = join(ROOT, 'assets');
  const files = await readdir(folder, { recursive: true });
  return files
    .filter((file) => /\.(png|jpe?g|gif|webp)$/.test(file) && !ELSEWHERE.test(file))
    .sort()
    .map((file) => join(folder, file));
}

/** All small pictures on one sheet, a look at which shows what is wrong. */
export async function drawContactSheet(): Promise<void> {
  let [left, top] = [GAP, GAP];
  const layers = [];
  for (const file of await pictures()) {
    // A picture with several pages is shown by its middle one: 9 pages give index 4, a single page
    // gives 0.
    const { pages = 1 } = await sharp(file).metadata();
    const picture = sharp(file, { page: pages >> 1 }).resize({ width: 420, height: HEIGHT, fit: 'inside' });
    const { data, info } = await picture.png().toBuffer({ resolveWithObject: true });
    // A 420 wide picture at 1080 would end at 1508 with its gap, more than 1500, so it opens the
    // next row.
    if (left + info.width + GAP > WIDTH) [left, top] = [GAP, top + HEIGHT + GAP];
    layers.push({ input: data, left, top: top + ((HEIGHT - info.height) >> 1) });
    left += info.width + GAP;
  }
  const size = { width: WIDTH, height: top + HEIGHT + GAP };
  const sheet = sharp({ create: { ...size, channels: 3, background: '#8b95ad' } }).composite(layers);
  await save(
    join(ROOT, 'docs/contact-things.jpg'),
    await sheet.jpeg({ quality: 76, mozjpeg: true }).toBuffer(),
  );
}
