import type { Room } from '../kit/room';
import { CELL, isFree } from './ground';
import { boundsOf, type FloorFile } from './place-file';

export const TILE_WIDTH = 64;
/** Metres above the floor's far corner that the picture still shows. */
export const HEADROOM = 9;

/** The tiles of the 2D room. Columns run along x, rows against y, so that both come towards the viewer. */
export function tileGrid(room: Room): Omit<FloorFile, 'bg' | 'fg'> {
  const { x0, y0, x1, y1 } = boundsOf(room.spaces);
  const [columns, rows] = [Math.round(x1 - x0), Math.round(y1 - y0)];
  const width = ((columns + rows) * TILE_WIDTH) / 2;
  const lift = Math.round((HEADROOM * TILE_WIDTH * Math.cos(Math.PI / 6)) / Math.SQRT2);
  const free = (column: number, row: number) =>
    [0.5, 1.5].every((down) =>
      [0.5, 1.5].every((right) => {
        const [x, y] = [x0 + column + right * CELL, y1 - row - down * CELL];
        return room.spaces.some(({ floors }) => isFree(x, y, floors, room.place.blocked));
      }),
    );
  const tileOf = ({ x, y }: { x: number; y: number }) => ({ x: Math.floor(x - x0), y: Math.floor(y1 - y) });
  return {
    columns,
    rows,
    width,
    height: width / 2 + lift,
    originX: (rows * TILE_WIDTH) / 2,
    originY: lift,
    tileWidth: TILE_WIDTH,
    collisions: rectangles(columns, rows, (column, row) => !free(column, row)),
    defaultPlace: tileOf(room.start),
    seats: room.spaces.flatMap(({ seats }) => seats.map((seat) => ({ id: seat.id, ...tileOf(seat), orientation: facing(seat.yaw) }))),
  };
}

/** On the picture +x runs to the lower right, which maps call south-east. */
function facing(yaw: number): string {
  const names = ['SW', 'S', 'SE', 'E', 'NE', 'N', 'NW', 'W'];
  return names[((Math.round((yaw * 4) / Math.PI) % 8) + 8) % 8] as string;
}

/** Covers the marked tiles with few rectangles: long runs first, then equal runs of neighbouring rows together. */
export function rectangles(columns: number, rows: number, marked: (column: number, row: number) => boolean) {
  const open = new Map<string, FloorFile['collisions'][number]>();
  const done: FloorFile['collisions'] = [];
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      if (!marked(column, row)) continue;
      const from = column;
      while (column + 1 < columns && marked(column + 1, row)) column++;
      const key = `${from}-${column}`;
      const above = open.get(key);
      if (above && above.y + above.h === row) above.h++;
      else {
        const made = { x: from, y: row, w: column - from + 1, h: 1, v: 1 as const };
        open.set(key, made);
        done.push(made);
      }
    }
  }
  return done;
}
