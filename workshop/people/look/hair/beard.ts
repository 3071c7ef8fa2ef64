/*
 * Grows a beard out of the given head field and trims it with a limit that is negative where hair
 * may stand. The head is sampled at the figure's own point, while the limits use the point
 * converted by `toHead`; the piece therefore does not pass through `onHead`.
 */
import { Field, mix, ramp, smoothMax } from '../../solid/field';
import { Piece } from '../../solid/piece';
import { Colour, shade } from '../../../../src/model/wardrobe/colour';
import { toHead } from '../head';
import { strandChart } from '../paint';

export interface BeardLook {
  readonly colour: Colour;
  readonly thick: number;
  readonly moustache?: boolean;
}

/** A full beard: the lower face grown outward, open around the mouth. */
export function beard(head: Field, { colour, thick, moustache = true }: BeardLook): Piece {
  const field: Field = (px, py, pz) => {
    const [x, y, z] = toHead(px, py, pz);
    const side = Math.abs(x);
    // From the sideburn the upper edge falls to the corner of the mouth.
    const edge =
      mix(moustache ? 1.5635 : 1.536, 1.55, ramp(0.016, 0.034, side)) +
      ramp(0.045, 0.078, side) ** 1.5 * 0.056;
    // Positive inside the mouth opening. Without a moustache the upper edge drops to 1.536 in the
    // middle, right at the lower rim of this oval.
    const mouth = 1 - Math.hypot(side / 0.0235, (y - 1.5462) / (0.0098 + side * 0.05));
    const behind = -0.002 - z + ramp(1.56, 1.5, y) * 0.012;
    const ear = side - 0.0795 - 0.006 * ramp(0, 0.014, z);
    // The largest value wins, so a single violated border is enough to keep hair away.
    const limit = Math.max(y - edge, mouth * 0.012, behind, ear, 1.488 - y);
    const strands = Math.abs(Math.sin(Math.atan2(x, z) * 26)) * 0.0016;
    // Thins to 45% toward the ears: 10 mm at the chin become 4.5 mm.
    const full = thick * (0.45 + 0.55 * ramp(0.08, 0.035, side));
    return smoothMax(head(px, py, pz) - full - strands, limit, 0.0055);
  };
  return {
    name: 'beard',
    field,
    box: { min: [-0.12, 1.46, -0.06], max: [0.12, 1.63, 0.14] },
    cell: 0.0036,
    triangles: 900,
    region: 'head',
    tinted: true,
    chart: (x, _y, z) => strandChart(Math.abs(Math.atan2(x, z + 0.03)) / 2),
    colour: (_x, y) => shade(colour, 0.85 + 0.25 * ramp(1.5, 1.58, y)),
  };
}
