/*
 * Makes one small square picture for each entry of grounds and saves it under that entry's key.
 * The lawn is written as SVG in tile units, the things that grow there are laid over it as
 * embedded images, and one transform cuts out the corner to be shown. The pictures of those things
 * are read from the public files, so they must exist before buildPlots runs.
 */
import sharp from 'sharp';
import { grounds, type Ground } from '../../src/model/room/plot-grounds';
import { drawn } from '../kit/draw';
import { publicFile, save } from '../kit/files';

/** What is seen of the lawn, in tiles: the corner where something grows, with the path around it. */
const SEEN = { x: 7.4, y: -0.8, side: 5 };
const LAWN = { width: 12, height: 8 };
const PIXELS = 192;

const rounded = (fill: string, x: number, y: number, width: number, height: number, radius: number) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}" fill="${fill}"/>`;

/** Between 0 and 1, the same every time. */
const anywhere = (seed: number) => Math.abs((Math.sin(seed * 127.1 + 3) * 43758.5453) % 1);

function drawLawn({ stripes, path, meadow, flowers, pond }: Ground): string {
  // Each stripe is 0.01 too wide, so that the next one covers the seam.
  const columns = Array.from(
    { length: LAWN.width },
    (_, column) => `<rect x="${column}" width="1.01" height="${LAWN.height}" fill="${stripes[column % 2]}"/>`,
  );
  // Without flowers the length is 0, so no colour is looked up with a remainder by zero.
  const petals = Array.from({ length: flowers.length && 60 }, (_, flower) => {
    const [x, y] = [anywhere(flower) * LAWN.width, anywhere(flower + 0.5) * LAWN.height];
    return `<circle cx="${x}" cy="${y}" r="0.06" fill="${flowers[flower % flowers.length]}"/>`;
  });
  const water = [
    ['#efe0b4', 1.12],
    ['#8ed6d8', 1],
    ['#5bbccb', 0.86],
  ] as const;
  // The zeros only stand in for a missing pond; these ellipses are then left out below.
  const ellipses = water.map(([fill, reach]) => {
    const [x, y, width, height] = pond ?? [0, 0, 0, 0];
    return `<ellipse cx="${x}" cy="${y}" rx="${width * reach}" ry="${height * reach}" fill="${fill}"/>`;
  });
  return [
    rounded(meadow, -9, -9, 30, 30, 0),
    rounded(path, -1, -1, LAWN.width + 2, LAWN.height + 2, 0.7),
    `<clipPath id="lawn">${rounded('#000', 0, 0, LAWN.width, LAWN.height, 0.5)}</clipPath>`,
    `<g clip-path="url(#lawn)">${[...columns, ...petals, ...(pond ? ellipses : [])].join('')}</g>`,
  ].join('');
}

/** What stands there, the furthest first. */
async function drawThings({ grows }: Ground): Promise<string> {
  // Sorts a copy, since sort would reorder the shared ground itself.
  const things = [...grows].sort(([, , one], [, , other]) => one - other);
  const drawings = things.map(async ([address, x, y, width]) => {
    const picture = sharp(publicFile(address.replace('/assets/', '')));
    const { width: wide, height: high } = await picture.metadata();
    const height = (width * high) / wide;
    const data = (await picture.png().toBuffer()).toString('base64');
    // x is the middle of the thing and y its foot, hence the shift by half the width and the full
    // height.
    const place = `x="${x - width / 2}" y="${y - height}" width="${width}" height="${height}"`;
    return `<image ${place} href="data:image/png;base64,${data}"/>`;
  });
  // Pictures load side by side, but Promise.all keeps the sorted order.
  return (await Promise.all(drawings)).join('');
}

/** A look at each ground, for lists and maps that offer the plots. */
export async function buildPlots(): Promise<void> {
  for (const [place, ground] of grounds.entries()) {
    const { x, y, side } = SEEN;
    // The shift applies first: x = 7.4 goes to 0, and 12.4 to 5 × 38.4 = 192.
    const scale = `scale(${PIXELS / side}) translate(${-x} ${-y})`;
    const body = `<g transform="${scale}">${drawLawn(ground)}${await drawThings(ground)}</g>`;
    const picture = drawn(PIXELS, PIXELS, body).webp({ quality: 80, effort: 6 });
    await save(publicFile(`plots/${place}.webp`), await picture.toBuffer());
  }
}
