/*
 * Shapes a pair of sneakers from distance fields, modelling the left shoe and marking each piece
 * as a pair. Sole and upper share one outline and one toe spring, so they stay aligned when either
 * is changed. The laces take their height from the same instep curve as the upper.
 */
import { Box, Field, limb, mix, ramp, smoothMax, smoothMin, strand } from '../../solid/field';
import { Piece } from '../../solid/piece';
import { Colour, shade } from '../../../../src/model/wardrobe/colour';

const box: Box = { min: [0.02, -0.012, -0.11], max: [0.165, 0.2, 0.235] };

/** Distance to the outline of a left sole seen from above. */
function outline(x: number, z: number, grow: number): number {
  // Three discs for heel, ball and toe are joined by a tapering bar; the blending of 20 mm rounds
  // the corners between them.
  const disc = (cx: number, cz: number, r: number) => Math.hypot(x - cx, z - cz) - r;
  const heel = disc(0.088, -0.034, 0.033);
  const ball = disc(0.0925, 0.108, 0.0455);
  const toe = disc(0.0875, 0.15, 0.0395);
  const waist = limb([0.088, 0, -0.03], [0.091, 0, 0.105], 0.0315, 0.0415)(x, 0, z);
  return smoothMin(smoothMin(heel, ball, 0.02), smoothMin(toe, waist, 0.02), 0.02) - grow;
}

/** The toe of a sole springs up a little. */
const spring = (z: number) => Math.max(0, z - 0.11) ** 2 * 1.9;

const slab =
  (low: number, high: number, grow: number, round: number): Field =>
  (x, y, z) => {
    // Outline and height are first shrunk by the rounding, which the last line adds back. With
    // 0.003 and 0.007 the side starts 4 mm inside the outline and ends 3 mm outside it, while the
    // thickness stays 29 mm.
    const side = outline(x, z, grow - round);
    const up = Math.abs(y - spring(z) - (low + high) / 2) - (high - low) / 2 + round;
    return Math.min(Math.max(side, up), 0) + Math.hypot(Math.max(side, 0), Math.max(up, 0)) - round;
  };

export interface ShoeColours {
  readonly upper: Colour;
  readonly sole: Colour;
  readonly accent?: Colour;
}

/** Height of the upper's ridge above the sole at a depth: high at the ankle, low at the toes. */
const instep = (z: number) => mix(0.108, 0.05, ramp(0.02, 0.135, z)) - ramp(0.13, 0.2, z) * 0.012;

/** The upper follows the sole's outline and closes over the foot. */
const upperField: Field = (x, y, z) => {
  const height = instep(z) + spring(z);
  const t = Math.min(1, Math.max(0, y / height));
  // The wall leans inward with the square of the height. At the top that is 7.5 mm at z = 0 but
  // 33.5 mm from z = 0.12 on, which closes the toes and leaves the ankle upright.
  const inward = 0.0035 + t * t * mix(0.004, 0.03, ramp(0.0, 0.12, z));
  const side = outline(x, z, -inward);
  // The underside is cut at 16 mm, within the sole's 29 mm, so no gap shows between them.
  return smoothMax(smoothMax(side, (y - height) * 0.9, 0.03), 0.016 - y, 0.004);
};

export function sneakers({ upper, sole, accent = sole }: ShoeColours): Piece[] {
  const hole = strand([
    [0.088, 0.095, -0.018, 0.0275],
    [0.088, 0.16, -0.01, 0.036],
  ]);
  const laces: Field = (x, y, z) => {
    let d = 1;
    for (let i = 0; i < 4; i++) {
      const cz = 0.046 + i * 0.0175;
      // The toe spring can be left out: the last bar lies at z = 0.0985, and the spring begins at
      // 0.11.
      const top = instep(cz) + 0.0015;
      const bar = strand([
        [0.0695, top - 0.013, cz + 0.002, 0.0034],
        [0.08, top - 0.003, cz, 0.0038],
        [0.1, top - 0.003, cz, 0.0038],
        [0.111, top - 0.013, cz + 0.002, 0.0034],
      ]);
      d = Math.min(d, bar(x, y, z));
    }
    return d;
  };
  const heel = shade(accent, 1);
  return [
    {
      name: 'sole',
      field: slab(0, 0.029, 0.003, 0.007),
      box,
      cell: 0.0045,
      triangles: 480,
      region: 'foot',
      colour: sole,
      pair: true,
    },
    {
      name: 'upper',
      field: (x, y, z) => smoothMax(upperField(x, y, z), -hole(x, y, z), 0.007),
      box,
      cell: 0.0042,
      triangles: 960,
      region: 'foot',
      // The heel patch starts just above the top of the sole at 0.029.
      colour: (_x, y, z) => (z < -0.048 && y > 0.03 ? heel : upper),
      pair: true,
    },
    {
      name: 'laces',
      field: laces,
      box,
      cell: 0.0028,
      triangles: 260,
      region: 'foot',
      colour: accent,
      pair: true,
    },
  ];
}
