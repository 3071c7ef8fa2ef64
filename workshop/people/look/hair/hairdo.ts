import { Box, Field, ramp, smoothMax } from '../../solid/field';
import { Piece } from '../../solid/piece';
import { Colour, shade } from '../../../../src/model/wardrobe/colour';
import { onHead, skull } from '../head';
import { strandChart } from '../paint';

/** How deep the valleys between tufts are: 0 in the middle of a tuft, 1 between two. */
export function tuft(across: number, count: number, seed = 0): number {
  const t = across * count;
  const i = Math.floor(t);
  // Uneven widths: an even comb looks like a helmet.
  const wobble = Math.sin(i * 12.9898 + seed * 4.1) * 0.5;
  const u = t - i;
  const warped = u < 0.5 + wobble * 0.3 ? u / (1 + wobble * 0.6) : (u + wobble * 0.6) / (1 + wobble * 0.6);
  return 1 - Math.abs(Math.sin(Math.PI * Math.min(1, Math.max(0, warped)))) ** 0.8;
}

export const HAIR_BOX: Box = { min: [-0.135, 1.48, -0.165], max: [0.135, 1.84, 0.15] };

export interface ShortHair {
  /** Thickness over the skull. */
  readonly thick: Field;
  /** Negative where hair grows. */
  readonly line: Field;
  /** Runs from 0 to 1 across the strands. */
  readonly across: Field;
  readonly tufts: number;
  /** Depth of the valleys between tufts relative to the thickness. */
  readonly depth?: number;
  /** How far tuft ends reach over the hairline, in metres. */
  readonly fringe?: number;
  readonly triangles?: number;
  readonly colour: Colour;
  readonly roots?: number;
}

/** Hair that follows the head: a skull grown by an uneven thickness, combed into tufts. */
export function shortHair(style: ShortHair): Piece {
  const { thick, line, across, tufts, depth = 0.28, fringe = 0.006 } = style;
  const field: Field = (x, y, z) => {
    const valley = tuft(across(x, y, z), tufts);
    // Hair starts flat at its line unless it falls over it.
    const t = thick(x, y, z) * (fringe > 0 ? 1 : ramp(0.004, -0.022, line(x, y, z)) * 0.75 + 0.25);
    const d = skull(x, y, z) - t * (1 - valley * depth);
    return smoothMax(d, line(x, y, z) - fringe * (1 - valley), 0.007);
  };
  return hairPiece(field, HAIR_BOX, style);
}

export interface HairPaint {
  readonly across: Field;
  readonly colour: Colour;
  readonly triangles?: number;
  readonly roots?: number;
}

/** Strands from the texture, darker toward the neck and the roots. */
export function hairPiece(
  field: Field,
  box: Box,
  { across, colour, triangles = 1900, roots = 0.7 }: HairPaint,
  cell = 0.0042,
): Piece {
  return onHead({
    name: 'hair',
    field,
    box,
    cell,
    triangles,
    region: 'head',
    tinted: true,
    chart: (x, y, z) => strandChart(across(x, y, z)),
    colour: (_x, y, z) => shade(colour, roots + (1.12 - roots) * ramp(1.57, 1.74, y + z * 0.25)),
  });
}
