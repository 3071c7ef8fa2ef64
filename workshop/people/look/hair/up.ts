/*
 * Makes combed-up hair from two pieces: a thin cap over the skull and a wound bun. `KNOT` ties
 * them together, as the cap's strands converge near it and the bun is centred on it. Each piece
 * uses one strand coordinate for both its grooves and its chart, which keeps relief and texture
 * aligned.
 */
import { Field, ramp, smoothMax, smoothMin, Vec } from '../../solid/field';
import { Piece } from '../../solid/piece';
import { Colour, shade } from '../../../../src/model/wardrobe/colour';
import { onHead, skull } from '../head';
import { strandChart } from '../paint';
import { HAIR_BOX, hairPiece, tuft } from './hairdo';
import { shortLine } from './short';

const KNOT: Vec = [0, 1.742, -0.085];

/** Strands that run from the whole hairline to the knot. */
const gathered: Field = (x, y, z) => {
  const px = x - KNOT[0];
  const py = y - KNOT[1] + 0.016;
  const pz = z - KNOT[2] - 0.012;
  // Runs from 0 in front to 1 behind, equal on both sides.
  return Math.abs(Math.atan2(px, py * 0.57 + pz * 0.82)) / Math.PI;
};

/** Combed up and tied into a bun at the back of the crown. */
export function bun(colour: Colour, size = 1): Piece[] {
  const cap: Field = (x, y, z) => {
    const valley = tuft(gathered(x, y, z), 14);
    const line = shortLine(x, y, z) - 0.002;
    const d = skull(x, y, z) - 0.0022 - ramp(0.0, -0.03, line) * 0.009 + valley * 0.0026;
    return smoothMax(d, line, 0.003);
  };
  // The box ends 55 mm in front of the knot's centre, which allows a size of about 1.34.
  const r = 0.041 * size;
  const turns: Field = (x, y, z) => {
    const a = Math.atan2(x - KNOT[0], z - KNOT[2]);
    // Adding 4 keeps the sum positive within the box, because `%` would return negative fractions.
    // The angle's jump of 2 at the back vanishes in the remainder.
    return (a / Math.PI + (y - KNOT[1]) * 11 + 4) % 1;
  };
  const knot: Field = (x, y, z) => {
    const d = Math.hypot(x - KNOT[0], (y - KNOT[1]) * 1.12, z - KNOT[2]) - r;
    return d + tuft(turns(x, y, z), 1) * 0.006;
  };
  const tie: Field = (x, y, z) => smoothMin(knot(x, y, z), Math.hypot(x, y - 1.716, z + 0.072) - 0.032, 0.02);
  return [
    hairPiece(cap, HAIR_BOX, { across: gathered, colour, triangles: 1700 }),
    onHead({
      name: 'bun',
      field: tie,
      box: { min: [-0.06, 1.68, -0.145], max: [0.06, 1.8, -0.03] },
      cell: 0.0042,
      triangles: 560,
      region: 'head',
      tinted: true,
      chart: (x, y, z) => strandChart(turns(x, y, z)),
      colour: (_x, y) => shade(colour, 0.78 + 0.3 * ramp(1.7, 1.78, y)),
    }),
  ];
}
