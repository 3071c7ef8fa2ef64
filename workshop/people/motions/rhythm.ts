/** Helpers for motions that repeat without a jump. `phase` runs from 0 to 1 over the clip. */

const TAU = Math.PI * 2;

export const wave = (phase: number, times = 1, shift = 0) => Math.sin(TAU * (phase * times + shift));

export type Key = readonly [phase: number, ...values: number[]];

/** Smooth curves through keys, running over the clip's end into its beginning. */
export function through(phase: number, keys: readonly Key[]): number[] {
  const n = keys.length;
  const t = phase - Math.floor(phase);
  let i = keys.findIndex((key) => key[0] > t) - 1;
  if (i < -1) i = n - 1;
  const at = (k: number) => keys[((k % n) + n) % n]!;
  const time = (k: number) => at(k)[0] + Math.floor(k / n);
  const [t0, t1] = [time(i), time(i + 1)];
  const u = (t - t0 < 0 ? t + 1 - t0 : t - t0) / (t1 - t0);
  return at(i)
    .slice(1)
    .map((_, c) => {
      const v = (k: number) => at(k)[c + 1]!;
      const slope = (k: number) => {
        const before = (v(k) - v(k - 1)) / (time(k) - time(k - 1));
        const after = (v(k + 1) - v(k)) / (time(k + 1) - time(k));
        return before * after <= 0 ? 0 : (2 * before * after) / (before + after);
      };
      const h = t1 - t0;
      const [u2, u3] = [u * u, u * u * u];
      return (
        (2 * u3 - 3 * u2 + 1) * v(i) +
        (u3 - 2 * u2 + u) * h * slope(i) +
        (3 * u2 - 2 * u3) * v(i + 1) +
        (u3 - u2) * h * slope(i + 1)
      );
    });
}
