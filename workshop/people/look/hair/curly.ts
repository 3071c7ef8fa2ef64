/*
 * Grows curly hair from the skull, thickened by height and roughened by a bump pattern, then trims
 * it at a hairline. Tall hair also merges with a sphere and takes its own arch as the line;
 * shorter hair uses `shortLine`. Field and colour read the same bumps, so the dark tones fall into
 * the valleys.
 */
import { Field, mix, ramp, smoothMax, sphere, smoothMin } from '../../solid/field';
import { Piece } from '../../solid/piece';
import { Colour, shade } from '../../../../src/model/wardrobe/colour';
import { onHead, skull } from '../head';
import { HAIR_BOX } from './hairdo';
import { shortLine } from './short';

/** Round bumps all over, as tight curls show them. */
const curls = (x: number, y: number, z: number, size: number): number => {
  const k = Math.PI / size;
  const a =
    Math.sin(x * k + Math.sin(y * k * 0.6)) *
    Math.sin(y * k + Math.sin(z * k * 0.7)) *
    Math.sin(z * k + Math.sin(x * k * 0.5));
  // The root lifts middle values, 0.25 to 0.5, which leaves broad bumps with narrow valleys.
  return Math.abs(a) ** 0.5;
};

export interface Curly {
  readonly colour: Colour;
  readonly height: number;
  readonly sides: number;
  readonly size?: number;
  readonly triangles?: number;
}

/** Curly hair from a close crop to a full round one. */
export function curly({ colour, height, sides, size = 0.026, triangles = 2600 }: Curly): Piece[] {
  const round = sphere([0, 1.672, -0.02], 0.088 + height * 0.92);
  const full = height > 0.035;
  // Full hair frames the face in an arch and covers the ears.
  const arch: Field = (x, y, z) => {
    const k = Math.hypot(x / 0.0665, (y - 1.597) / 0.084);
    // Positive where hair is kept away: inside the oval in front of z = -0.01, and below a lower
    // edge that drops from 1.583 to 1.538 toward the back.
    return Math.max(Math.min((1 - k) * 0.07, z + 0.01), 1.583 - ramp(0.01, -0.04, z) * 0.045 - y);
  };
  const field: Field = (x, y, z) => {
    const line = full ? arch(x, y, z) : shortLine(x, y, z);
    const thick = mix(sides, height, ramp(1.6, 1.72, y)) * (0.5 + 0.5 * ramp(0.004, -0.03, line));
    const bump = curls(x, y, z, size);
    let d = skull(x, y, z) - thick;
    if (full) d = smoothMin(d, round(x, y, z), 0.02);
    // The limit by thickness keeps a valley from reaching the scalp: 10 mm of hair moves by at
    // most 2.25 mm either way.
    d -= (bump - 0.5) * Math.min(0.0085, thick * 0.45);
    return smoothMax(d, line - height * 0.06 - bump * 0.003, Math.min(0.014, thick * 0.5));
  };
  const grown = height + 0.03;
  return [
    onHead({
      name: 'hair',
      field,
      box: {
        min: [-0.12 - grown, HAIR_BOX.min[1], -0.15 - grown],
        max: [0.12 + grown, 1.77 + grown, 0.12 + grown],
      },
      cell: 0.0046,
      triangles,
      region: 'head',
      colour: (x, y, z) => shade(colour, 0.72 + 0.5 * curls(x, y, z, size)),
    }),
  ];
}
