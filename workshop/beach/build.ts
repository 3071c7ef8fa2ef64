/*
 * Draws the beach's tile sheets, takes pictures of its plants, palms and larger things in the
 * studio, and writes the map that numbers the tiles. The position of a picture in its list becomes
 * its tile number, so the lists here and the layers in map.ts must agree. The photo comes last,
 * since it reads the saved sheets and pictures back from disk.
 */
import { fileURLToPath } from 'node:url';
import sharp from 'sharp';
import { sheet } from '../kit/draw';
import { publicFile, save } from '../kit/files';
import type { Place } from '../places/kit/place';
import { inTileStudio, TILES_A_METRE } from '../tiles/build';
import { CELL, cells } from './ground';
import { beachMap, STRIPS } from './map';
import { photographBeach } from './photo';
import { beachThings, palms, plants } from './things';

/**
 * Used for drawing the sheet and again in its map entry, which must match: the 56 ground cells
 * fill 7 rows.
 */
const COLUMNS = 8;
/** Plants stand in cells that are half as high again as wide, with their feet in the middle of the tile below. */
const TALL = { width: CELL.width, height: CELL.width * 1.5 } as const;
const TALLEST = { width: CELL.width, height: CELL.width * 3 } as const;
/** Things are drawn with their foot so far up in the picture, at least. */
const FOOT = 0.1;
const DETAIL = 85;

/** A beach on layers of tiles: the map, its two sheets, and pictures of what stands there. */
export async function buildBeach(): Promise<void> {
  const ground = await sheet(cells, COLUMNS, CELL.width, CELL.height);
  await save(
    publicFile('tiles/beach/ground.webp'),
    await ground.webp({ quality: 82, alphaQuality: 90, effort: 6 }).toBuffer(),
  );
  const low: Buffer[] = [];
  const high: Buffer[] = [];
  await inTileStudio(async (take) => {
    const detail = CELL.width / TILES_A_METRE;
    // Sets a picture into an empty cell, centred, with its foot half a tile above the lower edge.
    // In a cell 384 high, a picture of 200 gets top 384 - 64 - 180 = 140, so its foot is at 320.
    // The picture must fit the cell, because sharp refuses to lay a larger one over it.
    const standing = async (plant: (place: Place) => void, width: number, height: number) => {
      const picture = await (await take('plant', plant, detail)).picture.png().toBuffer();
      const size = await sharp(picture).metadata();
      const left = Math.round((width - size.width) / 2);
      const top = Math.round(height - CELL.height / 2 - size.height * (1 - FOOT));
      const ground = sharp({ create: { width, height, channels: 4, background: '#0000' } });
      return ground
        .composite([{ input: picture, left, top }])
        .png()
        .toBuffer();
    };
    for (const plant of plants) low.push(await standing(plant, TALL.width, TALL.height));
    for (const palm of palms) {
      const whole = await standing(palm, STRIPS * TALLEST.width, TALLEST.height);
      // Strips go in from left to right, three to a palm, so strip 2 of palm 1 has index 1 * 3 + 2
      // = 5, as the map counts it.
      for (let strip = 0; strip < STRIPS; strip++)
        high.push(
          await sharp(whole)
            .extract({ left: strip * TALLEST.width, top: 0, ...TALLEST })
            .png()
            .toBuffer(),
        );
    }
    for (const [name, describe] of Object.entries(beachThings)) {
      const { picture, width, height } = await take(name, describe, DETAIL);
      await save(publicFile(`tiles/things/${name}.webp`), await picture.webp({ quality: 86 }).toBuffer());
      // The longer side is also what photo.ts scales these pictures by, in tiles.
      console.log(`${name}: ${(Math.max(width, height) * TILES_A_METRE).toFixed(2)} tiles`);
    }
  });
  const saved = async (
    name: string,
    cells: readonly Buffer[],
    { width, height }: typeof TALL | typeof TALLEST,
  ) => {
    const whole = await sheet(cells, cells.length, width, height);
    await save(
      publicFile(`tiles/beach/${name}.webp`),
      await whole.webp({ quality: 84, effort: 6 }).toBuffer(),
    );
    return {
      name,
      image: `${name}.webp`,
      columns: cells.length,
      rows: 1,
      tilewidth: width,
      tileheight: height,
    };
  };
  // The order sets the numbers: ground starts at 1, plants at 57 and palms at 61.
  const map = beachMap([
    {
      name: 'ground',
      image: 'ground.webp',
      columns: COLUMNS,
      rows: Math.ceil(cells.length / COLUMNS),
      tilewidth: CELL.width,
      tileheight: CELL.height,
    },
    await saved('plants', low, TALL),
    await saved('palms', high, TALLEST),
  ]);
  await save(publicFile('tiles/beach/map.json'), `${JSON.stringify(map)}\n`);
  await save(publicFile('tiles/beach/photo.jpg'), await photographBeach(map));
}

// True only when this module is started by itself; importing it builds nothing.
if (process.argv[1] === fileURLToPath(import.meta.url)) await buildBeach();
