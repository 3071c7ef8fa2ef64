/*
 * Builds a hand from strands of balls placed along the arm by `armPoint`, counted from the wrist.
 * `at` and `ball` scale offsets and radii by the same factor, so the numbers below are unscaled.
 * Fingers are joined among themselves first, then palm and thumb, and finally both groups.
 */
import { blend, Field, smoothMin, strand, Vec } from '../solid/field';
import { LENGTHS } from '../rig/skeleton';
import { armPoint, Build } from './body';

const WRIST = LENGTHS.upperArm + LENGTHS.foreArm;

/** Where a finger starts across the palm, its length, girth and how far it is bent. */
const FINGERS = [
  { across: 0.0295, length: 0.069, radius: 0.0092, bend: 0.2, start: 0.082, spread: 0.1 },
  { across: 0.0095, length: 0.077, radius: 0.0094, bend: 0.25, start: 0.086, spread: 0.02 },
  { across: -0.0105, length: 0.071, radius: 0.009, bend: 0.3, start: 0.083, spread: -0.06 },
  { across: -0.0295, length: 0.056, radius: 0.008, bend: 0.36, start: 0.076, spread: -0.15 },
] as const;

/** A relaxed left hand, palm toward the thigh. */
export function handField(build: Build): Field {
  const k = build.sex === 'F' ? 0.92 : 1.02;
  const at = (along: number, front: number, away: number): Vec =>
    armPoint(build, WRIST + along * k, front * k, away * k);
  const ball = (along: number, front: number, away: number, radius: number) =>
    [...at(along, front, away), radius * k] as [number, number, number, number];

  const fingers = FINGERS.map((finger) => {
    // Starts 12 mm before the knuckle, inside the palm, so the finger has no visible root.
    const points = [ball(finger.start - 0.012, finger.across, -0.001, finger.radius)];
    let along = finger.start;
    let away = -0.001;
    let front: number = finger.across;
    let angle = finger.bend * 0.7;
    const joints = [0.44, 0.32, 0.24];
    points.push(ball(along, front, away, finger.radius * 1.03));
    joints.forEach((share, i) => {
      // Bending adds up from joint to joint: a bend of 0.2 gives angles of 0.14, 0.34 and 0.54.
      // The shares sum to 1, so the length is kept, and `away` falls because the palm faces the
      // thigh.
      along += Math.cos(angle) * finger.length * share;
      away -= Math.sin(angle) * finger.length * share;
      front += finger.spread * finger.length * share;
      points.push(ball(along, front, away, finger.radius * (0.97 - i * 0.07)));
      angle += finger.bend;
    });
    return strand(points);
  });
  const thumb = strand([
    ball(0.018, 0.018, -0.006, 0.0135),
    ball(0.045, 0.04, -0.013, 0.0125),
    ball(0.07, 0.05, -0.018, 0.0102),
    ball(0.091, 0.053, -0.021, 0.0088),
  ]);
  const palm = blend(
    0.014,
    ...[0.025, 0.009, -0.009, -0.025].map((front) =>
      strand([ball(0.02, front * 0.72, 0, 0.0135), ball(0.078, front * 1.12, 0, 0.0122)]),
    ),
    strand([ball(-0.02, 0, 0, 0.0225), ball(0.016, 0, 0, 0.019)]),
  );
  // The first two fingers start 20 mm apart with radii adding up to 18.6 mm; a wider blend than
  // this would fill the gap and web them together.
  const joined = fingers.reduce<Field>(
    (a, b) => (x, y, z) => smoothMin(a(x, y, z), b(x, y, z), 0.0025),
    fingers[0]!,
  );
  return (x, y, z) => smoothMin(smoothMin(palm(x, y, z), thumb(x, y, z), 0.012), joined(x, y, z), 0.008);
}
