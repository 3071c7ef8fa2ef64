import sharp from 'sharp';
import { Studio } from './studio';

/** One pose of the sheet: clip, time in seconds, degrees turned to the right, and its cell. */
const POSES = [
  ...[1, 5, 10, 20, 5, 10].map((time, i) => ({ clip: 'stop', time, turn: 0, cell: i })),
  { clip: 'sit', time: 0, turn: 0, cell: 6 },
  { clip: 'sit', time: 0, turn: 180, cell: 7 },
  ...[0, 0.12, 0.18, 0.36, 0.48, 0.54, 0.78, 0.96].map((time, i) => ({
    clip: 'walk',
    time,
    turn: 90,
    cell: 48 + i,
  })),
];

const CELL = 256;
/** The camera stands this much lower than it is far away: the angle of the isometric tiles. */
const SLOPE = 1 / 1.41;
/** Metres that a cell shows; the hips are in its middle. */
const SPAN = 2;
const HIPS = 0.955;
/** Seen from above, the feet of somebody who sits come forward: looked at lower down, they are in the cell too. */
const SITS = 0.73;

/** Where the lower edge of a sitting body is in its cell, and what takes away all below. */
const SEAT = Math.round(CELL * 0.73);
const hidden = {
  create: { width: CELL, height: CELL - SEAT, channels: 4, background: '#000' },
} as const;

/** The flat pictures of a person: 64 cells of 256 pixels, the unused ones showing the first pose. */
export async function renderSheet(studio: Studio, model: string): Promise<Buffer> {
  const cells = new Map<number, Buffer>();
  for (const { clip, time, turn, cell } of POSES) {
    const middle = clip === 'sit' && turn === 0 ? SITS : HIPS;
    const shot = await studio.shoot({
      model,
      clip,
      time,
      turn,
      width: CELL * 2,
      height: CELL * 2,
      eye: [0, middle + 5 * SLOPE, 5],
      target: [0, middle, 0],
      span: SPAN,
      // Seen from above, a raised head shows the face instead of the hair.
      raise: turn === 180 ? 0 : 13,
    });
    const picture = sharp(shot).resize(CELL, CELL);
    // From behind, the seat hides the legs.
    if (clip === 'sit' && turn === 180)
      picture.composite([{ input: hidden, left: 0, top: SEAT, blend: 'dest-out' }]);
    cells.set(cell, await picture.png().toBuffer());
  }
  const layers = Array.from({ length: 64 }, (_, i) => ({
    input: cells.get(i) ?? cells.get(0)!,
    left: (i % 8) * CELL,
    top: Math.floor(i / 8) * CELL,
  }));
  const blank = {
    width: CELL * 8,
    height: CELL * 8,
    channels: 4 as const,
    background: { r: 0, g: 0, b: 0, alpha: 0 },
  };
  return sharp({ create: blank }).composite(layers).png().toBuffer();
}

export const sheetOf = (sheet: Buffer, size: number): Promise<Buffer> =>
  sharp(sheet)
    .resize(size, size)
    .png({ palette: true, quality: 92, effort: 8, compressionLevel: 9, dither: 0.6 })
    .toBuffer();
