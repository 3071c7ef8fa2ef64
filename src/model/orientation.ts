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
/** To the four corners, so that a picture that only has a right and a left shows each turn. */
const CORNERS = [EIGHTH, -EIGHTH, 3 * EIGHTH, -3 * EIGHTH];

/** The next corner for a picture on tiles. A sheet of its sides counts them. */
export function turnedOnTiles(
  orientation: Orientation | '' | null | undefined,
  hasSides: boolean,
): Orientation {
  if (hasSides)
    return typeof orientation === 'string' ? turnedRight(orientation) : ((orientation ?? 0) + 1) % 4;
  if (typeof orientation !== 'number') return -EIGHTH;
  const corner = CORNERS.findIndex((each) => Math.cos(each - orientation) > 0.99);
  if (corner >= 0) return CORNERS[(corner + 1) % CORNERS.length]!;
  const isMirrored = Number.isInteger(orientation) ? orientation % 2 === 1 : Math.sin(orientation) < 0;
  return isMirrored ? EIGHTH : -EIGHTH;
}

/** The next quarter turn. Things look into the corners of their tile, never along its edges. */
export function turnedOn(orientation: Orientation | '' | null | undefined): Orientation {
  if (typeof orientation === 'string') return turnedRight(orientation);
  const eighths = Math.round((orientation ?? 0) / EIGHTH);
  return (eighths % 2 === 0 ? eighths + 3 : eighths + 2) * EIGHTH;
}
