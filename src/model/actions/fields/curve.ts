import { isRecord, type Caption, type Field } from './field';
import { inRange, text } from './read';

export interface CurvePoint {
  x: number;
  /** The value at `percentage` of a particle's life, 0 to 1. */
  y: number;
  percentage: number;
}

/** How a value runs over a particle's life. */
export interface Curve {
  type: string;
  scale: number;
  bezierPoints: CurvePoint[];
}

export type Points = readonly (readonly [percentage: number, y: number])[];

export const curveOf = (points: Points): Curve => ({
  type: 'BEZIER',
  scale: 1,
  bezierPoints: points.map(([percentage, y]) => ({ x: 0, y, percentage })),
});

/** From full to nothing: stands in for a curve without points. */
const RAMP: Points = [
  [0, 1],
  [1, 0],
];

export function curve(caption: Caption, missing: Points): Field<Curve> {
  return {
    caption,
    control: { as: 'curve' },
    read(value) {
      if (!isRecord(value)) return curveOf(missing);
      const points = Array.isArray(value.bezierPoints) ? value.bezierPoints.filter(isRecord) : [];
      return {
        type: text(value.type) || 'BEZIER',
        scale: inRange(value.scale, 1),
        bezierPoints: points.length ? points.map(cleanPoint) : curveOf(RAMP).bezierPoints,
      };
    },
  };
}

export const cleanPoint = ({ x, y, percentage }: { [key in keyof CurvePoint]?: unknown }): CurvePoint => ({
  x: inRange(x, 0),
  y: inRange(y, 0),
  percentage: inRange(percentage, 0),
});

const byPlace = (points: readonly CurvePoint[]) => [...points].sort((a, b) => a.percentage - b.percentage);

/** Straight lines between the points, flat before the first and after the last. */
export function valueAt(points: readonly CurvePoint[], percentage: number): number {
  const sorted = byPlace(points);
  const after = sorted.findIndex((point) => point.percentage >= percentage);
  if (after < 0) return sorted.at(-1)?.y ?? 0;
  const [a, b] = [sorted[after - 1], sorted[after]!];
  if (!a) return b.y;
  return a.y + ((b.y - a.y) * (percentage - a.percentage)) / (b.percentage - a.percentage);
}

/** One more point, in the widest gap; the stretch before the first is left alone. */
export function withNewPoint(points: readonly CurvePoint[]): CurvePoint[] {
  const sorted = byPlace(points);
  const last = sorted.at(-1);
  if (!last) return [{ x: 0, y: 0, percentage: 1 }];
  let gap = { width: -1, percentage: 0, y: 0 };
  sorted.slice(1).forEach((b, i) => {
    const a = sorted[i]!;
    const width = b.percentage - a.percentage;
    if (width > gap.width) gap = { width, percentage: a.percentage + width / 2, y: (a.y + b.y) / 2 };
  });
  const rest = 1 - last.percentage;
  if (rest > gap.width) gap = { width: rest, percentage: last.percentage + rest / 2, y: last.y };
  const percentage = Math.round(gap.percentage * 10_000) / 10_000;
  return [...points, { x: 0, y: gap.y, percentage }];
}
