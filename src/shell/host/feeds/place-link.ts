import type { Point2 } from '../../../model/geometry';

/**
 * A place in a room as records carry it: x, a hyphen and y, such as `12-7` or `-3.5--2`. No room reaches further than four
 * digits: nobody is invited to where they would see nothing any more.
 */
const PLACE = /^(-?\d{1,4}(?:\.\d+)?)-(-?\d{1,4}(?:\.\d+)?)$/;

export function placeIn(link: unknown): Point2 | undefined {
  const [, x, y] = PLACE.exec(String(link)) ?? [];
  return x === undefined ? undefined : { x: Number(x), y: Number(y) };
}

export function linkToPlace({ x, y }: Point2): string {
  const written = (value: number) => String(Math.round(value * 100) / 100);
  return `${written(x)}-${written(y)}`;
}
