import { blend, Field, grow, mirrored, smoothMin, strand, Vec } from '../solid/field';
import { Loft, loft, Slice } from '../solid/loft';
import { ARM_DROP, LENGTHS, SHOULDER } from '../rig/skeleton';

/** What sets one body apart from another; 1 is the middle for all but the lengths. */
export interface Build {
  readonly sex: 'M' | 'F';
  /** Height of the person relative to 1.74 m. */
  readonly size: number;
  /** Distance of the shoulder joint from the middle, in metres. */
  readonly shoulder: number;
  readonly chest: number;
  readonly waist: number;
  readonly hips: number;
  /** How far the belly stands out, in metres. */
  readonly belly: number;
  readonly limbs: number;
}

export const MAN: Build = {
  sex: 'M',
  size: 1,
  shoulder: 0.157,
  chest: 0.95,
  waist: 0.95,
  hips: 1,
  belly: 0,
  limbs: 1,
};
export const WOMAN: Build = {
  sex: 'F',
  size: 0.95,
  shoulder: 0.139,
  chest: 0.84,
  waist: 0.79,
  hips: 1.0,
  belly: 0,
  limbs: 0.87,
};

const OUT = Math.cos(ARM_DROP);
const DOWN = Math.sin(ARM_DROP);

/** A point beside the arm's axis: along it, toward the front, away from the body. */
export function armPoint(build: Build, along: number, front = 0, away = 0): Vec {
  return [
    build.shoulder + OUT * along + DOWN * away,
    SHOULDER.y - DOWN * along + OUT * away,
    SHOULDER.z + front,
  ];
}

/** The reverse: [along, front, away] of a point on the left side. */
export function onArm(build: Build, x: number, y: number, z: number): Vec {
  const px = x - build.shoulder;
  const py = y - SHOULDER.y;
  return [px * OUT - py * DOWN, z - SHOULDER.z, px * DOWN + py * OUT];
}

/** Negative in a tube of radius `girth` around the left arm, from `start` along it. */
export function armZone(build: Build, x: number, y: number, z: number, start: number, girth: number): number {
  const [along, front, away] = onArm(build, x, y, z);
  return Math.max(start - along, Math.hypot(front, away) - girth);
}

export function trunkSlices(b: Build): Slice[] {
  const bust = b.sex === 'F' ? 0.014 : 0;
  return [
    [0.82, 0.128 * b.hips, 0.095 * b.hips, -0.012],
    [0.88, 0.154 * b.hips, 0.112 * b.hips, -0.016],
    [0.95, 0.156 * b.hips, 0.112 * b.hips + b.belly * 0.3, -0.012 + b.belly * 0.3],
    [1.04, 0.145 * b.waist, 0.1 * b.waist + b.belly * 0.6, -0.004 + b.belly * 0.6],
    [1.12, 0.14 * b.waist, 0.097 * b.waist + b.belly * 0.5, -0.002 + b.belly * 0.5],
    [1.22, 0.157 * b.chest, 0.105 * b.chest + bust * 0.7, 0.0 + bust * 0.6],
    [1.29, 0.164 * b.chest, 0.108 * b.chest + bust, -0.004 + bust * 0.7],
    [1.36, (b.shoulder - 0.012) * 0.96, 0.092 * b.chest, -0.014],
    [1.41, b.shoulder * 0.66, 0.072, -0.02],
    [1.445, 0.066, 0.058, -0.022],
  ];
}

export interface Body {
  readonly build: Build;
  readonly trunk: Loft;
  /** Everything below the chin, arms and legs included. */
  readonly skin: Field;
  readonly arm: Field;
  readonly leg: Field;
  readonly neck: Field;
}

export function armField(build: Build, extra = 0, from = 0): Field {
  const { upperArm, foreArm } = LENGTHS;
  const r = (v: number) => v * build.limbs + extra;
  const at = (along: number, radius: number, front = 0, away = 0) =>
    [...armPoint(build, along, front, away), r(radius)] as [number, number, number, number];
  const points = [
    at(0.004, 0.0475, 0, -0.008),
    at(0.07, 0.0465, 0.002, -0.002),
    at(0.16, 0.0415, 0.002),
    at(upperArm, 0.0368),
    at(upperArm + 0.06, 0.0362, 0.001),
    at(upperArm + foreArm * 0.62, 0.031),
    at(upperArm + foreArm + 0.012, 0.0245),
  ];
  return strand(points.slice(from), 0.012);
}

export function legField(build: Build, extra = 0): Field {
  const { ankle, shin, thigh } = LENGTHS;
  const knee = ankle + shin;
  const r = (v: number) => v * (0.4 + 0.6 * build.limbs) + extra;
  const thighRadius = r(0.074) * (0.6 + 0.4 * build.hips);
  return strand(
    [
      [0.082, knee + thigh - 0.02, -0.006, thighRadius],
      [0.086, knee + thigh * 0.62, 0.0, r(0.066)],
      [0.088, knee + 0.05, 0.004, r(0.047)],
      [0.088, knee - 0.03, 0.002, r(0.043)],
      [0.09, ankle + shin * 0.66, -0.012, r(0.045)],
      [0.088, ankle + shin * 0.3, -0.006, r(0.036)],
      [0.088, ankle + 0.01, -0.002, r(0.031)],
    ],
    0.02,
  );
}

export function makeBody(build: Build): Body {
  const trunk = loft(trunkSlices(build), { square: 2.25, round: 0.03 });
  const arm = mirrored(armField(build));
  const leg = mirrored(legField(build));
  const girth = build.sex === 'F' ? 0.86 : 1;
  const neck = strand([
    [0, 1.38, -0.026, 0.058 * girth],
    [0, 1.45, -0.02, 0.0495 * girth],
    [0, 1.55, -0.004, 0.05 * girth],
  ]);
  // The muscle from neck to shoulder: without it the shoulders look like a coat hanger.
  const slope = mirrored(
    strand([
      [0.03, 1.425, -0.026, 0.046 * girth],
      [build.shoulder - 0.025, 1.377, -0.02, 0.042 * build.limbs],
    ]),
  );
  const upper = blend(0.035, trunk.field, slope, neck);
  const skin: Field = (x, y, z) =>
    smoothMin(smoothMin(upper(x, y, z), arm(x, y, z), 0.03), leg(x, y, z), 0.03);
  return { build, trunk, skin, arm, leg, neck };
}

export const looseBody = (body: Body, ease: number): Field => grow(body.skin, ease);
