import sharp, { type OverlayOptions } from 'sharp';
import { publicFile } from '../kit/files';
import { CELL } from './ground';
import type { BeachMap } from './map';

const SEEN = { width: 1920, height: 1080 } as const;
/** The tile in the middle of the picture. */
const MIDDLE = { x: 27, y: 21 } as const;
/** What stands there when somebody comes, and how many tiles it is wide or tall. */
const THINGS = [
  ['lighthouse', 28.6, 19.6, 5],
  ['boat', 23, 18, 4],
  ['coconut-bar', 29, 24, 4.52],
] as const;

interface Shown {
  input: Buffer;
  /** The middle of its lower edge, in pixels of the whole map. */
  x: number;
  y: number;
  width: number;
  height: number;
  /** What stands is drawn after the ground, from far to near. */
  near: number;
}

/** The beach at noon, as it is shown to whoever has not been there. */
export async function photographBeach({ tilesets, layers, width: columns }: BeachMap): Promise<Buffer> {
  const shown: Shown[] = [];
  const cut = new Map<number, Promise<Buffer>>();
  for (const [depth, { name, data }] of layers.entries()) {
    if (name === 'collision') continue;
    for (const [at, value] of data.entries()) {
      const set = tilesets.findLast(({ firstgid }) => value >= firstgid);
      if (!set) continue;
      const [x, y] = [at % columns, Math.floor(at / columns)];
      if (Math.abs(x - y - MIDDLE.x + MIDDLE.y) > 12 || Math.abs(x + y - MIDDLE.x - MIDDLE.y) > 24) continue;
      const { tilewidth: width, tileheight: height, firstgid, image } = set;
      const nth = value - firstgid;
      const [left, top] = [(nth % set.columns) * width, Math.floor(nth / set.columns) * height];
      const cell =
        cut.get(value) ??
        sharp(publicFile(`tiles/beach/${image}`))
          .extract({ left, top, width, height })
          .png()
          .toBuffer();
      cut.set(value, cell);
      const near = height > CELL.height ? 1000 + x + y : depth;
      shown.push({ input: await cell, ...corner(x + 1, y + 1), width, height, near });
    }
  }
  for (const [name, x, y, tiles] of THINGS) {
    const picture = sharp(publicFile(`tiles/things/${name}.webp`));
    const size = await picture.metadata();
    const scale = (tiles * CELL.height) / Math.max(size.width, size.height);
    const [width, height] = [Math.round(size.width * scale), Math.round(size.height * scale)];
    const foot = corner(x + 0.5, y + 0.5);
    const input = await picture.resize(width, height).png().toBuffer();
    shown.push({ input, x: foot.x, y: foot.y + height / 10, width, height, near: 1000 + x + y });
  }
  const middle = corner(MIDDLE.x, MIDDLE.y);
  const overlays = shown
    .sort((a, b) => a.near - b.near)
    .map(({ input, x, y, width, height }) => ({
      input,
      left: Math.round(x - width / 2 - middle.x + SEEN.width / 2 + MARGIN),
      top: Math.round(y - height - middle.y + SEEN.height / 2 + MARGIN),
    }));
  return developed(overlays);
}

const MARGIN = 800;

const corner = (x: number, y: number) => ({
  x: ((x - y) * CELL.width) / 2,
  y: ((x + y) * CELL.height) / 2,
});

/** Laid out with room to spare on all sides: nothing may begin outside of the picture. */
async function developed(
  overlays: readonly (OverlayOptions & { left: number; top: number })[],
): Promise<Buffer> {
  const size = { width: SEEN.width + 2 * MARGIN, height: SEEN.height + 2 * MARGIN };
  const within = overlays.filter(
    ({ left, top }) => left >= 0 && top >= 0 && left < size.width - CELL.width && top < size.height,
  );
  const whole = sharp({ create: { ...size, channels: 3, background: '#2f9dbd' } });
  const picture = await whole.composite(within).png().toBuffer();
  return sharp(picture)
    .extract({ left: MARGIN, top: MARGIN, ...SEEN })
    .resize(SEEN.width / 2)
    .jpeg({ quality: 80, mozjpeg: true })
    .toBuffer();
}
