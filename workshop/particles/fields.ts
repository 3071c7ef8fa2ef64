/*
 * Turns formulas into white pictures whose thickness varies from point to point. A field is asked
 * for one point at a time and knows nothing of pixels; `fogged` asks it at the middle of each
 * pixel and writes the answer into the alpha channel alone. Fields are put together from soft
 * steps, glows and noise, and may pass 1 or fall below 0 on the way.
 */
import sharp from 'sharp';
import { cloudNoise } from '../places/textures/noise';

/** How much is seen at a point, from 0 to 1. The picture's middle is 0, its sides 1 away. */
export type Field = (x: number, y: number) => number;

const clamp = (value: number) => Math.min(1, Math.max(0, value));
/**
 * Runs smoothly from 0 at `from` to 1 at `to`. `from` may be the larger one, which gives a fall:
 * `step(0.9, 0.82, r)` is 1 within 0.82, 0.5 at 0.86 and 0 from 0.9 on.
 */
const step = (from: number, to: number, value: number) => {
  const t = clamp((value - from) / (to - from));
  return t * t * (3 - 2 * t);
};
const noise = (x: number, y: number, cells: number, seed: number) =>
  cloudNoise(x / 2 + 0.5, y / 2 + 0.5, cells, 4, seed);

/** White, as thick as the field says: particles bring their own colour. */
export async function fogged(field: Field, size: number): Promise<Buffer> {
  const pixels = Buffer.alloc(size * size * 4, 255);
  for (let row = 0; row < size; row++) {
    for (let column = 0; column < size; column++) {
      const at = (place: number) => ((place + 0.5) / size) * 2 - 1;
      // A byte in a buffer wraps round: without `clamp`, 260 would be stored as 4.
      pixels[(row * size + column) * 4 + 3] = Math.round(255 * clamp(field(at(column), at(row))));
    }
  }
  return sharp(pixels, { raw: { width: size, height: size, channels: 4 } })
    .png()
    .toBuffer();
}

const glow = (distance: number, width: number) => Math.exp(-((distance / width) ** 2));
const away = (x: number, y: number) => Math.hypot(x, y);

/** A puff whose edge is eaten by the wind. */
const puff =
  (cells: number, seed: number, thick: number): Field =>
  (x, y) => {
    const r = away(x, y);
    const bent = noise(x + 0.3 * noise(x, y, 3, seed + 5), y, cells, seed);
    // More noise pushes the edge outwards, less eats into it. The last step brings it to 0 at the
    // picture's sides, which would otherwise cut it off.
    return thick * step(1, 0.15, r + (0.5 - bent) * 1.1) * (0.55 + 0.45 * bent) * step(1, 0.8, r);
  };

/** Tongues that rise from a bright foot. */
const flame: Field = (x, y) => {
  const up = (1 - y) / 2;
  const sway = (noise(x, y, 4, 31) - 0.5) * 0.9 * up;
  // The 0.02 keeps the division below from meeting a width of 0 at foot and tip.
  const width = 0.62 * Math.sqrt(clamp(up * 3.2)) * (1 - up) ** 0.75 + 0.02;
  const edge = Math.abs(x + sway) / width;
  const licks = 0.55 + 0.75 * noise(x * 1.4, y * 0.55, 5, 12);
  return step(1.25, 0.1, edge) * licks * step(0, 0.12, up) * step(1, 0.72, up);
};

const spokes = (x: number, y: number, count: number, sharpness: number) =>
  Math.abs(Math.cos((Math.atan2(y, x) * count) / 2)) ** sharpness;

/** Streams that turn inwards. */
const vortex: Field = (x, y) => {
  const r = away(x, y);
  // Three arms. The factor must be whole, or a seam shows where the angle jumps from π to -π.
  const turn = Math.atan2(y, x) * 3 + 9 * Math.sqrt(r);
  return (0.5 + 0.5 * Math.cos(turn)) ** 2 * step(1, 0.55, r) * step(0.04, 0.24, r) + 0.5 * glow(r, 0.16);
};

/** Rays of uneven length. */
const rays: Field = (x, y) => {
  const r = away(x, y);
  const angle = Math.atan2(y, x) / Math.PI;
  const length = 0.45 + 0.55 * cloudNoise((angle + 1) / 2, 0.3, 12, 2, 4);
  return step(length, 0.1, r) * spokes(x, y, 26, 2.5) * 0.9 + glow(r, 0.22);
};

export const fields: Record<string, Field> = {
  point: (x, y) => step(0.9, 0.82, away(x, y)),
  'gradient-point': (x, y) => glow(away(x, y), 0.42) * step(1, 0.8, away(x, y)),
  circle: (x, y) => step(0.1, 0.06, Math.abs(away(x, y) - 0.82)),
  cloud: puff(4, 3, 1.15),
  flame,
  flare: (x, y) => {
    const beam = (along: number, across: number) => glow(across, 0.03) * step(1, 0, Math.abs(along)) ** 2;
    return (
      glow(away(x, y), 0.2) +
      0.75 * beam(x, y) +
      0.75 * beam(y, x) +
      0.18 * glow(away(x, y), 0.5) * step(1, 0.7, away(x, y))
    );
  },
  'light-streak': (x, y) =>
    glow(x, 0.07) * step(1, 0.2, Math.abs(y)) + 0.3 * glow(x, 0.2) * step(1, 0, Math.abs(y)),
  'radial-brust': rays,
  starbust: (x, y) => {
    const r = away(x, y);
    // Sharpness grows with the distance, so the long rays taper: it is 1 in the middle and 8
    // halfway out.
    return (
      spokes(x, y, 8, 14 * r + 1) * step(1, 0.1, r) ** 1.5 +
      0.6 * spokes(x + 0.0001, y, 16, 30 * r + 2) * step(0.6, 0.05, r) +
      glow(r, 0.13)
    );
  },
  'soft-smoke': puff(2, 9, 0.8),
  vortex,
};
