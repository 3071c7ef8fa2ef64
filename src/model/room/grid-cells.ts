import type { GridRectangle } from './grids';
import type { SpaceId } from '../same-space';

/** Grids reach this many tiles from the room's corner in each direction. */
export const GRID_REACH = 400;
const SIDE = 2 * GRID_REACH + 1;
const EMPTY = 0;

export interface GridTile {
  x: number;
  y: number;
}

export type Box = Pick<GridRectangle, 'x' | 'y' | 'w' | 'h'>;

/** The tiles between two corners, whichever way the pointer was drawn. */
export const boxBetween = (one: GridTile, other: GridTile): Box => ({
  x: Math.min(one.x, other.x),
  y: Math.min(one.y, other.y),
  w: Math.abs(one.x - other.x) + 1,
  h: Math.abs(one.y - other.y) + 1,
});

/** What a brush so many tiles wide covers. */
export function boxAround({ x, y }: GridTile, size: number): Box {
  const before = Math.floor((size - 1) / 2);
  return { x: x - before, y: y - before, w: size, h: size };
}

/** Fast strokes skip tiles: all those between two places of the pointer, with the last and without the first. */
export function stroke(from: GridTile, to: GridTile): GridTile[] {
  const steps = Math.max(Math.abs(to.x - from.x), Math.abs(to.y - from.y));
  return Array.from({ length: steps }, (_, step) => {
    const part = (step + 1) / steps;
    return {
      x: Math.round(from.x + (to.x - from.x) * part),
      y: Math.round(from.y + (to.y - from.y) * part),
    };
  });
}

/** What was laid on tiles, by numbers that grids share when they are compared. */
class Marks {
  private readonly known: Pick<GridRectangle, 'v' | 'space'>[] = [{ v: 0 }];

  codeOf(v: number, space?: SpaceId): number {
    const found = this.known.findIndex((mark, code) => code > 0 && mark.v === v && mark.space === space);
    return found > 0 ? found : this.known.push(space === undefined ? { v } : { v, space }) - 1;
  }

  at(code: number): Pick<GridRectangle, 'v' | 'space'> {
    return this.known[code]!;
  }
}

/** The tiles that one stroke has changed, with what they held before it and after. */
export interface Stroke {
  places: number[];
  before: number[];
  after: number[];
}

/**
 * A painted grid by its single tiles: what a room stores as rectangles is painted, compared and merged here. Where
 * rectangles lie over each other the first one counts.
 */
export class GridCells {
  private readonly codes = new Uint16Array(SIDE * SIDE);

  constructor(
    rectangles: readonly GridRectangle[] = [],
    private readonly marks = new Marks(),
  ) {
    for (const rectangle of [...rectangles].reverse()) {
      // Records of other programs may hold anything.
      if (!rectangle) continue;
      const code = marks.codeOf(Number(rectangle.v) || 1, rectangle.space);
      eachRow(rectangle, (from, to) => this.codes.fill(code, from, to));
    }
  }

  /** The value on a tile; 0 where there is none. */
  at(x: number, y: number): number {
    if (Math.max(Math.abs(x), Math.abs(y)) > GRID_REACH) return 0;
    return this.marks.at(this.codes[placeOf(x, y)]!).v;
  }

  /** Lays a value on all tiles of a box, or clears them with 0, and notes what that changes. */
  paint(box: Box, v: number, noted: Stroke): void {
    const code = v ? this.marks.codeOf(v) : EMPTY;
    eachRow(box, (from, to) => {
      for (let place = from; place < to; place++) {
        const before = this.codes[place]!;
        if (before === code) continue;
        noted.places.push(place);
        noted.before.push(before);
        noted.after.push(code);
        this.codes[place] = code;
      }
    });
  }

  /** Takes a stroke back, but for tiles that somebody has painted anew since. */
  takeBack({ places, before, after }: Stroke): void {
    for (let i = places.length - 1; i >= 0; i--)
      if (this.codes[places[i]!] === after[i]) this.codes[places[i]!] = before[i]!;
  }

  /** Brings in what others have changed: each tile goes to whoever changed it, and where both did it stays as here. */
  merge(before: readonly GridRectangle[], theirs: readonly GridRectangle[]): this {
    const [old, others] = [new GridCells(before, this.marks), new GridCells(theirs, this.marks)];
    for (let place = 0; place < this.codes.length; place++)
      if (this.codes[place] === old.codes[place]) this.codes[place] = others.codes[place]!;
    return this;
  }

  /** As few rectangles as a simple search finds. */
  rectangles(): GridRectangle[] {
    const left = this.codes.slice();
    const found: GridRectangle[] = [];
    for (let place = 0; place < left.length; place++) {
      const code = left[place]!;
      if (code === EMPTY) continue;
      const column = place % SIDE;
      let w = 1;
      while (column + w < SIDE && left[place + w] === code) w++;
      let h = 1;
      while (isAll(left, code, place + h * SIDE, w)) h++;
      for (let row = 0; row < h; row++) left.fill(EMPTY, place + row * SIDE, place + row * SIDE + w);
      found.push({
        x: column - GRID_REACH,
        y: Math.floor(place / SIDE) - GRID_REACH,
        w,
        h,
        ...this.marks.at(code),
      });
    }
    return found;
  }
}

/**
 * A grid that two people have changed at once: `mine` and `theirs` both began as `before`. What lies nowhere, since nobody
 * can read its place, stays in the list.
 */
export const mergeGrids = (
  before: readonly GridRectangle[],
  mine: readonly GridRectangle[],
  theirs: readonly GridRectangle[],
): GridRectangle[] => [
  ...new GridCells(mine).merge(before, theirs).rectangles(),
  ...theirs.filter(({ x, y }: Partial<GridTile>) => x === undefined || y === undefined),
];

const placeOf = (x: number, y: number) => (y + GRID_REACH) * SIDE + x + GRID_REACH;
const within = (tile: number) => Math.max(-GRID_REACH, Math.min(GRID_REACH + 1, Math.floor(tile) || 0));
const sizeOf = (tiles: unknown) => Math.max(0, Number(tiles ?? 1) || 0);

function eachRow({ x, y, w, h }: Box, visit: (from: number, to: number) => void): void {
  const [left, right] = [within(x), within(Number(x) + sizeOf(w))];
  const bottom = within(Number(y) + sizeOf(h));
  for (let row = within(y); row < bottom && left < right; row++)
    visit(placeOf(left, row), placeOf(left, row) + right - left);
}

function isAll(codes: Uint16Array, code: number, from: number, count: number): boolean {
  if (from + count > codes.length) return false;
  for (let place = from; place < from + count; place++) if (codes[place] !== code) return false;
  return true;
}
