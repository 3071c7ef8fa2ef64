/*
 * Builds trousers as one field that is negative inside the cloth. A mirrored leg strand gets its
 * folds first, then melts into a slightly widened copy of the trunk, and only the joined shape is
 * cut at waist and hem. Radii come from the body's build plus the extra girth of the cut. The
 * colour function works apart from the field and pales the front of the legs.
 */
import { Field, mirrored, mix, ramp, smoothMax, smoothMin, strand } from '../../solid/field';
import { loft } from '../../solid/loft';
import { Piece } from '../../solid/piece';
import { LENGTHS } from '../../rig/skeleton';
import { Body, trunkSlices } from '../body';
import { Colour, shade } from '../../../../src/model/wardrobe/colour';

export interface TrouserCut {
  /** Extra girth at thigh, knee and hem, in metres. */
  readonly thigh: number;
  readonly knee: number;
  readonly hem: number;
  /** Height of the hem above the floor. */
  readonly length: number;
  readonly waist?: number;
}

export const JEANS: TrouserCut = { thigh: 0.01, knee: 0.0125, hem: 0.017, length: 0.062 };

export function trousers(body: Body, colour: Colour, cut: TrouserCut = JEANS): Piece {
  const { build } = body;
  const { ankle, shin, thigh } = LENGTHS;
  const knee = ankle + shin;
  // Only 60% of the girth follows the build: limbs of 0.5 give 0.7 of the listed radius, not half.
  const girth = (v: number) => v * (0.4 + 0.6 * build.limbs);
  // The last point sits at 0.03, below the jeans' hem at 0.062, so the cut and not the strand's
  // round end shapes the opening.
  const leg = mirrored(
    strand(
      [
        [0.08, knee + thigh - 0.015, -0.008, girth(0.073) * (0.6 + 0.4 * build.hips) + cut.thigh],
        [0.088, knee + thigh * 0.6, -0.001, girth(0.067) + cut.thigh],
        [0.09, knee + 0.04, 0.003, girth(0.046) + cut.knee],
        [0.091, knee - 0.06, -0.002, girth(0.043) + cut.knee],
        [0.091, ankle + shin * 0.4, -0.008, girth(0.037) + mix(cut.knee, cut.hem, 0.6)],
        [0.09, 0.03, -0.006, girth(0.032) + cut.hem],
      ],
      0.03,
    ),
  );
  const seat = loft(
    trunkSlices(build).map(([y, w, d, c]) => [y, w + 0.0075, d + 0.0075, c]),
    { square: 2.05, round: 0.02 },
  ).field;
  const top = cut.waist ?? 1.0;
  const field: Field = (x, y, z) => {
    const front = z > 0 ? 1 : 0.6;
    // Cloth breaks at the knee and stacks above the shoe.
    const atKnee = ramp(0.11, 0.03, Math.abs(y - knee + 0.01));
    // For jeans the stack is full from 0.092 to 0.112 and gone above 0.232; it also fades out at
    // 0.068 to keep the hem even.
    const stack =
      ramp(cut.length + 0.17, cut.length + 0.05, y) * ramp(cut.length + 0.006, cut.length + 0.03, y);
    const fold =
      Math.sin(y * 150 + Math.abs(x) * 40 + Math.sin(z * 30)) * (atKnee * 0.0018 * front + stack * 0.0034) +
      Math.sin((y * 0.7 + Math.abs(x) * 0.9) * 120) *
        ramp(0.09, 0.02, Math.hypot(y - 0.87, Math.abs(x) - 0.05)) *
        0.0018;
    const d = smoothMin(leg(x, y, z) + fold, seat(x, y, z), 0.032);
    return smoothMax(smoothMax(d, y - top, 0.006), cut.length - y, 0.006);
  };
  const faded = shade(colour, 1.22);
  return {
    name: 'trousers',
    field,
    box: { min: [-0.24, 0.02, -0.2], max: [0.24, 1.03, 0.2] },
    cell: 0.0062,
    triangles: 2000,
    region: 'body',
    colour: (x, y, z) => {
      // Height counts a quarter, so the patch reaches 6 cm sideways but 24 cm up and down.
      const worn =
        ramp(0.06, 0, Math.hypot(Math.abs(x) - 0.09, (y - 0.7) * 0.25)) * ramp(0.01, 0.05, z) * 0.8;
      return [mix(colour[0], faded[0], worn), mix(colour[1], faded[1], worn), mix(colour[2], faded[2], worn)];
    },
  };
}
