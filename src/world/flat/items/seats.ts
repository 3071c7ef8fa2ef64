import { reachOf } from '../../../model/actions';
import { seatSide, type Orientation, type SeatSide } from '../../../model/orientation';
import { pointOf } from '../../../model/spacial';
import type { SitSpot } from '../stage';
import type { FlatRecord } from './record';

/** Rooms of this tile size name the sides of their seats the other way round. */
const MIRRORED_TILE = 40;
const MOST_TILES = 20;

/**
 * Where one sits on a thing, by tile: on its own, or on those around it for things that seat whoever is near. Its picture
 * may tell where one looks.
 */
export function sitSpotsOf(record: FlatRecord, tile: number, seen?: SeatSide): Map<string, SitSpot> {
  const { triggers, position, deltas, orientation, kind } = record;
  const spots = new Map<string, SitSpot>();
  const x = Math.round(position?.x ?? 0);
  const y = Math.round(position?.y ?? 0);
  const { x: dx, y: dy, z: dz } = pointOf(deltas);
  if (kind === 'sittable') {
    spots.set(`${x}-${y}`, { orientation: decorationSide(orientation, tile), dx, dy, dz });
    return spots;
  }
  const side = seen ?? (orientation === undefined ? 'SW' : seatSide(orientation as Orientation));
  const isSeat = ({ kind: action }: { kind: string }) => action === 'sittable';
  if (triggers?.onClick?.some(isSeat)) spots.set(`${x}-${y}`, { orientation: side, dx, dy, dz });
  const near = triggers?.onClose?.find(isSeat);
  if (!near) return spots;
  const reach = reachOf(near);
  const [wide, deep] = [reach.dx, reach.dy].map((tiles) => Math.min(MOST_TILES, Math.round(tiles))) as [
    number,
    number,
  ];
  for (let column = x - wide; column < x + wide; column += 1)
    for (let line = y - deep; line < y + deep; line += 1)
      spots.set(`${column}-${line}`, { orientation: side, dx: 0, dy: 0, dz: 0 });
  return spots;
}

/** Decorations name a side by its letters, or by its number. */
function decorationSide(orientation: number | string = 'SW', tile: number): string {
  if (orientation !== '' && !Number.isNaN(Number(orientation))) return seatSide(Number(orientation));
  if (tile !== MIRRORED_TILE) return orientation as SeatSide;
  return String(orientation).replace(/[EW]/, (side) => (side === 'E' ? 'W' : 'E'));
}
