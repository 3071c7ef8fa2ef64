/** The side a seat looks to in rooms seen from above. */
export type SeatSide = 'SE' | 'NE' | 'NW' | 'SW';

/** How items store where they face: radians, in older 2D rooms a side or its number. */
export type Orientation = number | SeatSide;

const SIDES: readonly SeatSide[] = ['SE', 'NE', 'NW', 'SW'];

/** The side to which somebody looks who sits on an item. Whole numbers count the sides, others are angles. */
export function seatSide(orientation: Orientation | null | undefined): SeatSide {
  if (typeof orientation === 'string') return SIDES.find((side) => side === orientation) ?? 'SW';
  const angle = orientation ?? 0;
  if (Number.isInteger(angle)) return SIDES[angle] ?? 'NW';
  const north = Math.cos(angle) < 0;
  return Math.sin(angle) >= 0 ? (north ? 'NW' : 'SW') : north ? 'NE' : 'SE';
}

/** One step to the right, for items that store a side: none counts as "SW", and whatever names no side stays. */
export function turnedRight(orientation: Orientation | '' | null | undefined): Orientation {
  const before = orientation || 'SW';
  const step = SIDES.indexOf(before as SeatSide);
  return step < 0 ? before : SIDES[(step + 1) % SIDES.length]!;
}

const EIGHTH = Math.PI / 4;

/** The next quarter turn. Things look into the corners of their tile, never along its edges. */
export function turnedOn(orientation: Orientation | '' | null | undefined): Orientation {
  if (typeof orientation === 'string') return turnedRight(orientation);
  const eighths = Math.round((orientation ?? 0) / EIGHTH);
  return (eighths % 2 === 0 ? eighths + 3 : eighths + 2) * EIGHTH;
}
