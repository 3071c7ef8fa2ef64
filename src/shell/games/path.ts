/** A point of a way over an area: `x` and `y` in percent of its width and height, `t` in seconds from the start. */
export interface PathPoint {
  x: number;
  y: number;
  t: number;
}

export interface Place {
  x: number;
  y: number;
}

/** Each a little harder than the one before. Ways lead to the right or down. */
export const PATHS: readonly (readonly PathPoint[])[] = [
  [
    { x: 10, y: 10, t: 0 },
    { x: 90, y: 10, t: 10 },
  ],
  [
    { x: 10, y: 15, t: 0 },
    { x: 88, y: 82, t: 7 },
  ],
  [
    { x: 12, y: 12, t: 0 },
    { x: 45, y: 86, t: 3 },
  ],
  [
    { x: 8, y: 60, t: 0 },
    { x: 92, y: 66, t: 3 },
  ],
];

export const inPixels = ({ x, y }: Place, size: Place): Place => ({
  x: (x * size.x) / 100,
  y: (y * size.y) / 100,
});

/** Where one is after so many milliseconds on a way that knows no end. */
export function placeAt(elapsed: number, [from, to]: readonly PathPoint[], size: Place): Place {
  const [start, end] = [inPixels(from!, size), inPixels(to!, size)];
  const part = elapsed / ((to!.t - from!.t) * 1000);
  return { x: start.x + (end.x - start.x) * part, y: start.y + (end.y - start.y) * part };
}

export function isPast(place: Place, [, to]: readonly PathPoint[], size: Place): boolean {
  const end = inPixels(to!, size);
  return place.x > end.x || place.y > end.y;
}

/** How far off somebody is: the square of the distance as a part of the area. Nobody there is as far as can be. */
export function deviation(target: Place, pointer: Place | undefined, size: Place): number {
  return pointer ? ((target.x - pointer.x) ** 2 + (target.y - pointer.y) ** 2) / (size.x * size.y) : 1;
}
