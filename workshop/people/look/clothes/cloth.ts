import { Field, mix, ramp, smoothMax, smoothMin, strand } from '../../solid/field';
import { loft, Slice } from '../../solid/loft';
import { LENGTHS } from '../../rig/skeleton';
import { armPoint, armZone, Body, onArm, trunkSlices } from '../body';

export interface TopCut {
  /** Room between skin and cloth, in metres. */
  readonly ease: number;
  readonly hem: number;
  /** Length of the sleeve from the shoulder joint; none for a sleeveless top. */
  readonly sleeve: number;
  /** How much wider than the arm the sleeve ends. */
  readonly cuff: number;
  /** The neckline: half width, and how deep it goes in front. */
  readonly neck: readonly [wide: number, deep: number];
  /** How straight the sides fall: 0 follows the waist, 1 hangs from the chest. */
  readonly drape: number;
  readonly folds?: number;
}

export const WRIST = LENGTHS.upperArm + LENGTHS.foreArm;

/** Slices of the trunk with room added; under the chest the cloth hangs instead of clinging. */
function drapedSlices(body: Body, cut: TopCut): Slice[] {
  const slices = trunkSlices(body.build);
  const seat = slices[1]!;
  // A long hem falls straight from the hips.
  if (cut.hem < 0.87)
    slices.splice(0, 1, [cut.hem - 0.03, seat[1] * 1.04 + 0.008, seat[2] * 1.04 + 0.004, seat[3]]);
  const chest = slices[6]!;
  return slices.map(([y, width, depth, centre]) => {
    const hang = y < chest[0] ? cut.drape : 0;
    const w = Math.max(width, mix(width, chest[1] * 0.985, hang));
    const d = Math.max(depth, mix(depth, chest[2] * 0.98, hang));
    const over = ramp(1.04, 0.94, y) * 0.008;
    return [y, w + cut.ease + over, d + cut.ease + over, mix(centre, Math.max(centre, chest[3]), hang * 0.5)];
  });
}

/** Soft creases: from the armpits inward, and gathering above the hem. */
export function creases(x: number, y: number, z: number, hem: number): number {
  const side = Math.abs(x);
  const pull = Math.sin((y * 0.82 + side * 0.75 + z * 0.3) * 92 + (x > 0 ? 0.6 : 2.1));
  const pits = ramp(0.2, 0.11, Math.hypot(side - 0.15, y - 1.25)) * ramp(0.02, 0.09, side);
  const slack = Math.sin(y * 118 + Math.sin(x * 17 + z * 9) * 1.7 + z * 14);
  const low = ramp(hem + 0.2, hem + 0.06, y) * ramp(hem + 0.005, hem + 0.045, y);
  return pull * pits * 0.0032 + slack * low * 0.0026;
}

export interface Top {
  readonly field: Field;
  /** A rib around the neckline. */
  readonly collar: Field;
}

/** The room that a neckline leaves free: a leaning tube that widens toward the front. */
const neckHole = ([wide, deep]: TopCut['neck']): Field => {
  return (x, y, z) => {
    const front = z + 0.022 + (y - 1.45) * 0.1;
    const reach = front > 0 ? wide + deep : wide;
    const qx = x / wide;
    const qz = front / reach;
    const k = Math.hypot(qx, qz) || 1e-6;
    const tube = ((k - 1) * k) / Math.hypot(qx / wide, qz / reach);
    return smoothMax(tube, 1.36 - y, 0.01);
  };
};

const RING = 40;

/** A rib of even thickness laid where the cloth meets the neckline. */
function neckRib(cloth: Field, [wide, deep]: TopCut['neck'], radius: number): Field {
  const heights = Array.from({ length: RING }, (_, i) => {
    const a = (i / RING) * 2 * Math.PI;
    let y = 1.5;
    const [x, z] = [Math.sin(a) * wide, Math.cos(a)];
    while (y > 1.34 && cloth(x, y, z * (z > 0 ? wide + deep : wide) - 0.022 - (y - 1.45) * 0.1) > 0)
      y -= 0.001;
    return y;
  });
  const smooth = heights.map((y, i) => {
    const near = (d: number) => heights[(i + d + RING) % RING]!;
    return (near(-2) + near(-1) * 2 + y * 3 + near(1) * 2 + near(2)) / 9;
  });
  const points = [...smooth, smooth[0]!].map((top, i) => {
    const y = top - 0.002;
    const a = (i / RING) * 2 * Math.PI;
    const z = Math.cos(a);
    return [
      Math.sin(a) * wide,
      y,
      z * (z > 0 ? wide + deep : wide) - 0.022 - (y - 1.45) * 0.1,
      radius,
    ] as const;
  });
  return strand(points, 0.004);
}

/** A rounded edge that runs along the line where two surfaces meet. */
export const seam =
  (a: Field, b: Field, radius: number): Field =>
  (x, y, z) =>
    Math.hypot(a(x, y, z), b(x, y, z)) - radius;

export function makeTop(body: Body, cut: TopCut): Top {
  const { build } = body;
  const trunk = loft(drapedSlices(body, cut), { square: 2.3, round: 0.03 }).field;
  const e = cut.ease;
  const girth = (v: number) => v * build.limbs;
  const at = (along: number, radius: number) =>
    [...armPoint(build, along), radius] as [number, number, number, number];
  const shoulder = strand(
    [
      [0.035, 1.424, -0.026, 0.046 + e * 0.7],
      [build.shoulder - 0.03, 1.375, -0.02, 0.043 * build.limbs + e * 0.75],
      at(0.02, girth(0.0465) + e * 0.8),
    ],
    0.02,
  );
  const open = cut.sleeve;
  const sleeve =
    open > 0
      ? strand(
          [
            at(-0.004, girth(0.047) + e * 0.8),
            at(open * 0.5, mix(girth(0.047), girth(0.041), open * 2) + e),
            at(open + 0.03, (open > 0.3 ? girth(0.025) : girth(0.042)) + cut.cuff),
          ],
          0.02,
        )
      : null;
  const folds = cut.folds ?? 1;
  // Without sleeves the cloth ends before the shoulder joint.
  const hole = neckHole(cut.neck);
  const cloth: Field = (px, y, z) => {
    const x = Math.abs(px);
    let d = smoothMin(trunk(x, y, z), shoulder(x, y, z), 0.03);
    if (sleeve) {
      const [along, front] = onArm(build, x, y, z);
      const bunch =
        Math.sin(along * 125 + front * 22) *
        ramp(0.1, 0.2, along) *
        ramp(open + 0.01, open - 0.04, along) *
        0.0024 *
        folds;
      d = smoothMin(d, smoothMax(sleeve(x, y, z) + bunch, along - open, 0.006), 0.024);
    } else d = smoothMax(d, -armZone(build, x, y, z, -0.03, 0.078), 0.008);
    d += creases(px, y, z, cut.hem) * folds;
    return smoothMax(d, cut.hem - y, 0.008);
  };
  const field: Field = (x, y, z) => smoothMax(cloth(x, y, z), -hole(x, y, z), 0.005);
  return { field, collar: neckRib(cloth, cut.neck, 0.0078) };
}
