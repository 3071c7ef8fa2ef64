/** Signed distance fields in metres: negative inside, positive outside. */
export type Field = (x: number, y: number, z: number) => number;
export type Vec = readonly [number, number, number];

export interface Box {
  readonly min: Vec;
  readonly max: Vec;
}

export const clamp = (value: number, low = 0, high = 1) => Math.min(high, Math.max(low, value));
export const mix = (a: number, b: number, t: number) => a + (b - a) * t;

/** 0 below `from`, 1 above `to`, smooth between; `from` may be the larger one. */
export function ramp(from: number, to: number, value: number): number {
  const t = clamp((value - from) / (to - from));
  return t * t * (3 - 2 * t);
}

export function smoothMin(a: number, b: number, k: number): number {
  const h = Math.max(k - Math.abs(a - b), 0) / k;
  return Math.min(a, b) - h * h * k * 0.25;
}

export const smoothMax = (a: number, b: number, k: number) => -smoothMin(-a, -b, k);

export const sphere =
  (c: Vec, r: number): Field =>
  (x, y, z) =>
    Math.hypot(x - c[0], y - c[1], z - c[2]) - r;

/** Near the surface the value is a true distance, which is where it matters. */
export const ellipsoid = (c: Vec, r: Vec): Field => {
  const [rx, ry, rz] = r;
  const smallest = Math.min(rx, ry, rz);
  return (x, y, z) => {
    const px = (x - c[0]) / rx;
    const py = (y - c[1]) / ry;
    const pz = (z - c[2]) / rz;
    const k = Math.sqrt(px * px + py * py + pz * pz);
    const g = Math.sqrt((px / rx) ** 2 + (py / ry) ** 2 + (pz / rz) ** 2);
    return g < 1e-6 ? -smallest : (k * (k - 1)) / g;
  };
};

/** A capsule whose radius runs from `ra` to `rb`. */
export const limb = (a: Vec, b: Vec, ra: number, rb: number): Field => {
  const dx = b[0] - a[0];
  const dy = b[1] - a[1];
  const dz = b[2] - a[2];
  const length2 = dx * dx + dy * dy + dz * dz || 1e-12;
  return (x, y, z) => {
    const px = x - a[0];
    const py = y - a[1];
    const pz = z - a[2];
    const t = clamp((px * dx + py * dy + pz * dz) / length2);
    const ex = px - dx * t;
    const ey = py - dy * t;
    const ez = pz - dz * t;
    return Math.sqrt(ex * ex + ey * ey + ez * ez) - (ra + (rb - ra) * t);
  };
};

/** A chain of capsules through points [x, y, z, radius]. */
export function strand(points: readonly (readonly [number, number, number, number])[], k = 0): Field {
  const parts = points.slice(1).map((to, i) => {
    const from = points[i]!;
    return limb([from[0], from[1], from[2]], [to[0], to[1], to[2]], from[3], to[3]);
  });
  return k > 0 ? blend(k, ...parts) : union(...parts);
}

export const union =
  (...fields: Field[]): Field =>
  (x, y, z) => {
    let d = Infinity;
    for (const field of fields) d = Math.min(d, field(x, y, z));
    return d;
  };

export const blend =
  (k: number, ...fields: Field[]): Field =>
  (x, y, z) => {
    let d = 1e3;
    for (const field of fields) d = smoothMin(d, field(x, y, z), k);
    return d;
  };

export const carve =
  (body: Field, hole: Field, k: number): Field =>
  (x, y, z) =>
    smoothMax(body(x, y, z), -hole(x, y, z), k);

export const within =
  (body: Field, limit: Field, k: number): Field =>
  (x, y, z) =>
    smoothMax(body(x, y, z), limit(x, y, z), k);

export const grow =
  (body: Field, by: number): Field =>
  (x, y, z) =>
    body(x, y, z) - by;

/** The half space in front of `normal` (a unit vector) is outside. */
export const plane =
  (point: Vec, normal: Vec): Field =>
  (x, y, z) =>
    (x - point[0]) * normal[0] + (y - point[1]) * normal[1] + (z - point[2]) * normal[2];

/** The same on both sides of the body. */
export const mirrored =
  (body: Field): Field =>
  (x, y, z) =>
    body(Math.abs(x), y, z);

/** Evaluates `body` only near its box: elsewhere the distance to the box serves as a bound. */
export const boxed = (body: Field, box: Box, margin: number): Field => {
  const [ax, ay, az] = box.min;
  const [bx, by, bz] = box.max;
  return (x, y, z) => {
    const dx = Math.max(ax - x, x - bx, 0);
    const dy = Math.max(ay - y, y - by, 0);
    const dz = Math.max(az - z, z - bz, 0);
    const far = dx * dx + dy * dy + dz * dz;
    return far > margin * margin ? Math.sqrt(far) : body(x, y, z);
  };
};
