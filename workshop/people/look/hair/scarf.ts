/*
 * Joins a hood, modelled on the natural head and then enlarged, with a neck wrap modelled directly
 * in the figure's measure. Both are opened around the face before they merge, and folds are added
 * last so that they run on across the join. The finished piece must not go through `onHead`, which
 * would enlarge the hood twice and shift the wrap.
 */
import { blend, Field, mix, ramp, smoothMax, smoothMin, strand } from '../../solid/field';
import { Piece } from '../../solid/piece';
import { Body } from '../body';
import { linear, shade } from '../../../../src/model/wardrobe/colour';
import { enlarged, skull, toHead } from '../head';

/** A headscarf: smooth over the head, wound around the neck, one end over the shoulder. */
export function scarf(body: Body, colour: string): Piece[] {
  const base = linear(colour);
  const hood: Field = (x, y, z) =>
    skull(x, y, z) - 0.0135 - ramp(1.62, 1.56, y) * 0.01 - ramp(0, -0.08, z) * 0.006;
  // An oval around the face stays open.
  const open: Field = (x, y, z) => {
    const k = Math.hypot(x / 0.0665, (y - 1.592) / 0.094);
    // Negative inside the opening, so users subtract it by negating; the depth term leaves the
    // back of the head covered.
    return Math.max((k - 1) * 0.066, 0.004 - z);
  };
  // Modelled for one side; the call with `Math.abs(x)` gives the other.
  const chin = strand(
    [
      [0.052, 1.535, -0.004, 0.03],
      [0.034, 1.508, 0.03, 0.022],
      [0, 1.496, 0.046, 0.02],
    ],
    0.02,
  );
  const head = enlarged((x, y, z) => {
    const d = smoothMin(hood(x, y, z), chin(Math.abs(x), y, z), 0.03);
    return smoothMax(d, -open(x, y, z), 0.008);
  });
  const wrap = blend(
    0.035,
    strand([
      [0, 1.5, -0.035, 0.078],
      [0, 1.462, -0.022, 0.082],
    ]),
    strand([
      [-0.07, 1.44, 0.02, 0.034],
      [0, 1.428, 0.052, 0.038],
      [0.075, 1.44, 0.01, 0.034],
    ]),
    strand([
      [-0.1, 1.425, -0.02, 0.035],
      [0, 1.43, -0.07, 0.045],
      [0.1, 1.425, -0.02, 0.035],
    ]),
    strand([
      [0.03, 1.42, 0.06, 0.036],
      [0.062, 1.34, 0.098, 0.032],
      [0.07, 1.24, 0.112, 0.03],
    ]),
  );
  const field: Field = (x, y, z) => {
    const [hx, hy, hz] = toHead(x, y, z);
    // Folds run around the neck and fan out over the cheek.
    const low = ramp(1.55, 1.49, y);
    const around = Math.sin((y * 1.1 + x * 0.32 + Math.abs(x) * 0.25) * 170 + Math.sin(x * 22) * 0.8);
    const fan =
      Math.sin(Math.atan2(hy - 1.5, Math.abs(hx) + 0.02) * 15 + hz * 25) * ramp(0.04, 0.075, Math.abs(hx));
    // Deep neck folds of 3.6 mm hand over to cheek folds of 1.6 mm between 1.49 and 1.55.
    const fold = around * low * 0.0036 + fan * (1 - low) * 0.0016;
    // Toward the neck the opening shrinks by up to 2 cm, so the wrap can close under the chin.
    const cleared = smoothMax(wrap(x, y, z), -enlarged(open)(x, y, z) - mix(0, 0.02, low), 0.012);
    return smoothMin(head(x, y, z), cleared, 0.028) + fold;
  };
  return [
    {
      name: 'scarf',
      field,
      box: { min: [-0.17, 1.18, -0.19], max: [0.17, 1.84, 0.18] },
      cell: 0.0054,
      triangles: 2700,
      region: 'hair',
      colour: (x, y, z) => shade(base, 0.94 + 0.1 * Math.sin(y * 60 + x * 20 + z * 12)),
      under: (x, y, z) => body.skin(x, y, z) + 0.004,
    },
  ];
}
