import { findSpace, sameSpace, type SpaceId } from '../same-space';
import { pointOf, type StoredPoint } from '../spacial';
import type { RoomRecord } from './record';
import type { RoomSpace, SpaceGrid } from './spaces';

const ONE_CELL: SpaceGrid = { columns: 1, rows: 1, x: 200, y: 200 };

export function gridOf(room: Pick<RoomRecord, 'spaceSpec'>): SpaceGrid {
  return room.spaceSpec ?? ONE_CELL;
}

/** The cells a user sees: their own and its eight neighbours by number, not clamped at the grid's edges. */
export function neighbours(cell: number, columns: number): number[] {
  return [-columns, 0, columns].flatMap((line) => [-1, 0, 1].map((step) => cell + line + step));
}

/** The spaces of a grid, numbered line after line. */
export function gridSpaces(grid: SpaceGrid): RoomSpace[] {
  return Array.from({ length: grid.columns * grid.rows }, (_, id) => {
    const x0 = (id % grid.columns) * grid.x;
    const y0 = Math.floor(id / grid.columns) * grid.y;
    return { id, x0, y0, x1: x0 + grid.x - 1, y1: y0 + grid.y - 1, spa: neighbours(id, grid.columns) };
  });
}

/** How many users a grid's cell admits. */
export function cellCapacity({ x, y }: SpaceGrid): number {
  return Math.ceil((x * y) / 10);
}

/** The place in the list of the first space that holds the position, its last tiles included to their far edge. */
function indexAt(spaces: readonly RoomSpace[], position: StoredPoint): number {
  const { x, y } = pointOf(position);
  return spaces.findIndex(({ x0, y0, x1, y1 }) => x >= x0 && x < x1 + 1 && y >= y0 && y < y1 + 1);
}

const nameOf = ({ idx, id }: RoomSpace, place: number): SpaceId => idx ?? id ?? place;

/** The space that holds the position; else space 0. */
export function spaceAt(spaces: readonly RoomSpace[], position: StoredPoint): SpaceId {
  const index = indexAt(spaces, position);
  return index < 0 ? 0 : nameOf(spaces[index]!, index);
}

/**
 * Whether somebody who stands in one place of a floor with areas sees somebody in another. Areas are seen from within
 * and from those that they name.
 */
export function seesAcross(spaces: readonly RoomSpace[], from: StoredPoint, other: StoredPoint): boolean {
  const [here, there] = [indexAt(spaces, from), indexAt(spaces, other)];
  if (here === there || there < 0) return here === there;
  const names = spaces.map(nameOf);
  // An older area may be called as the floor around all of them.
  if (here < 0 && names.some((name) => sameSpace(name, 0))) return false;
  return spaces[there]!.spa?.some((one) => sameSpace(one, here < 0 ? 0 : names[here])) === true;
}

/** The space a user stands in and the spaces from which they are seen. */
export interface Visibility {
  space: SpaceId;
  spa: SpaceId[];
}

/** The grid's cell that a position lies in. */
export const cellAt = ({ columns, x, y }: SpaceGrid, place: { x: number; y: number }): number =>
  Math.floor(place.y / y) * columns + Math.floor(place.x / x);

/** Where a user who reports a position (and a space, if the page knows it) is, and who sees them there. */
export function visibilityOf(room: RoomRecord, place: StoredPoint, reported?: SpaceId | null): Visibility {
  const known = reported !== undefined && reported !== null;
  if (room.spaceSpec) {
    const space = Number(reported) || cellAt(room.spaceSpec, pointOf(place));
    return { space, spa: neighbours(space, room.spaceSpec.columns) };
  }
  return { space: reported || 0, spa: known ? seenFrom(room, reported || 0) : [0] };
}

function seenFrom(room: RoomRecord, space: SpaceId): SpaceId[] {
  const scene = findSpace(room.background3d, space);
  if (scene?.transitions) return [space, ...scene.transitions.map(({ idx }) => idx)];
  if (room.backgroundPhoto?.length) return [space];
  const area = room.spaces?.find(({ idx, id }, place) => sameSpace(idx ?? id ?? place, space));
  if (area?.spa?.length) return area.spa;
  const flat = room.background?.[Number(space)] ?? room.background2d?.[Number(space)];
  return flat?.transitions?.map(({ idx }) => idx) ?? flat?.spa ?? [space];
}
