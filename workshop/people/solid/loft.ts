/*
 * Turns a stack of horizontal slices into a signed field for a rounded body. Width, depth and
 * centre are interpolated into evenly spaced tables by height, and both the field and `at` read
 * these tables, so measured widths agree with the surface. Slices must come in rising order of
 * height, at least two of them, because the height between first and last is a divisor.
 */
import { Field, mix, smoothMax } from './field';

/** One horizontal slice: height, half width, half depth, depth of its centre. */
export type Slice = readonly [y: number, width: number, depth: number, centre: number];

const SAMPLES = 256;

/** Monotone cubic interpolation keeps the outline free of bumps between the given slices. */
function curve(xs: readonly number[], ys: readonly number[]): (x: number) => number {
  const slopes = xs.map((_, i) => {
    if (i === 0 || i === xs.length - 1) return 0;
    const before = (ys[i]! - ys[i - 1]!) / (xs[i]! - xs[i - 1]!);
    const after = (ys[i + 1]! - ys[i]!) / (xs[i + 1]! - xs[i]!);
    // The harmonic mean stays near the flatter side: slopes 1 and 3 give 1.5. Where the direction
    // turns or one side is level the slope is 0, so the curve does not overshoot a given slice.
    return before * after <= 0 ? 0 : (2 * before * after) / (before + after);
  });
  return (x) => {
    let i = 0;
    while (i < xs.length - 2 && x > xs[i + 1]!) i++;
    const h = xs[i + 1]! - xs[i]!;
    const t = Math.min(1, Math.max(0, (x - xs[i]!) / h));
    const t2 = t * t;
    const t3 = t2 * t;
    return (
      (2 * t3 - 3 * t2 + 1) * ys[i]! +
      (t3 - 2 * t2 + t) * h * slopes[i]! +
      (3 * t2 - 2 * t3) * ys[i + 1]! +
      (t3 - t2) * h * slopes[i + 1]!
    );
  };
}

export interface Loft {
  readonly field: Field;
  /** Half width and half depth at a height. */
  readonly at: (y: number) => { width: number; depth: number; centre: number };
}

/** A body of elliptic slices; `square` above 2 fills the corners, `round` softens both ends. */
export function loft(slices: readonly Slice[], options: { square?: number; round?: number } = {}): Loft {
  const { square = 2, round = 0.02 } = options;
  const ys = slices.map((s) => s[0]);
  const low = ys[0]!;
  const high = ys.at(-1)!;
  const tables = [1, 2, 3].map((k) => {
    const f = curve(
      ys,
      slices.map((s) => s[k]!),
    );
    return Float64Array.from({ length: SAMPLES + 1 }, (_, i) => f(mix(low, high, i / SAMPLES)));
  });
  const [widths, depths, centres] = tables as [Float64Array, Float64Array, Float64Array];
  const read = (table: Float64Array, s: number) => {
    // At the top `s` is 256; the limit makes it read entries 255 and 256 instead of running past
    // the table.
    const i = Math.min(SAMPLES - 1, Math.floor(s));
    return mix(table[i]!, table[i + 1]!, s - i);
  };
  const position = (y: number) => Math.min(SAMPLES, Math.max(0, ((y - low) / (high - low)) * SAMPLES));
  const step = (high - low) / SAMPLES;

  const field: Field = (x, y, z) => {
    const s = position(y);
    const a = read(widths, s);
    const b = read(depths, s);
    const qx = Math.abs(x) / a;
    const qz = Math.abs(z - read(centres, s)) / b;
    const k = square === 2 ? Math.sqrt(qx * qx + qz * qz) : (qx ** square + qz ** square) ** (1 / square);
    let d: number;
    // On the axis the gradient below would be 0/0.
    if (k < 1e-4) d = -Math.min(a, b);
    else {
      const gx = (qx / k) ** (square - 1) / a;
      const gz = (qz / k) ** (square - 1) / b;
      // Dividing by the gradient of `k` gives metres: at 2a from the middle of a circle of radius
      // a, `k` is 2 and the gradient 1/a, so `d` is a.
      d = (k - 1) / Math.sqrt(gx * gx + gz * gz);
    }
    const i = Math.min(SAMPLES - 1, Math.floor(s));
    const slope = (widths[i + 1]! - widths[i]!) / step;
    d /= Math.sqrt(1 + slope * slope);
    // `round` must be above 0, since smoothMin divides by it.
    return smoothMax(d, Math.max(low - y, y - high), round);
  };
  const at = (y: number) => {
    const s = position(y);
    return { width: read(widths, s), depth: read(depths, s), centre: read(centres, s) };
  };
  return { field, at };
}
