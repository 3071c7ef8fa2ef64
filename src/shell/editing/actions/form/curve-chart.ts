const SAMPLES = 20;

/** The value's place between the two limits, from 0 to 1. */
export function inUnits(value: number, min: number, max: number): number {
  return max === min ? 0 : Math.min(1, Math.max(0, (value - min) / (max - min)));
}

/** The line through a drawing of 100 by 100, in which the largest value lies on top. Nothing without points. */
export function chartPath(valueAt: (at: number) => number, points: number, min: number, max: number): string {
  if (points === 0) return '';
  const pairs = Array.from({ length: SAMPLES + 1 }, (_, sample) => {
    const at = sample / SAMPLES;
    return `${(100 * at).toFixed(2)},${(100 - 100 * inUnits(valueAt(at), min, max)).toFixed(2)}`;
  });
  return `M${pairs.join(' L')} `;
}
