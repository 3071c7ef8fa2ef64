import type { DrawnRoom } from '../kit/room';
import { CELL, isFree } from './ground';
import type { FloorFile } from '../../../src/model/place-file';
import { boundsOf } from './place-file';

/** The tiles of the 2D room, on its first space. Columns run along y, rows along x: the viewer stands in the north-east. */
export function tileGrid(room: DrawnRoom): FloorFile {
  const { x0, y0, x1, y1 } = boundsOf(room.spaces.slice(0, 1));
  const { tileWidth, headroom } = room.floorPicture;
  const [columns, rows] = [y1 - y0, x1 - x0];
  const width = ((columns + rows) * tileWidth) / 2;
  const lift = Math.round((headroom * tileWidth * Math.cos(Math.PI / 6)) / Math.SQRT2 / 2) * 2;
  const floors = room.spaces[0]?.floors ?? [];
  const free = (column: number, row: number) =>
    [0.5, 1.5].every((along) =>
      [0.5, 1.5].every((across) =>
        isFree(x0 + row + across * CELL, y0 + column + along * CELL, floors, room.place.blocked),
      ),
    );
  const tileOf = ({ x, y }: { x: number; y: number }) => ({ x: Math.floor(y - y0), y: Math.floor(x - x0) });
  return {
    bg: 'bg.webp',
    fg: 'fg.webp',
    columns,
    rows,
    width,
    height: width / 2 + lift,
    originX: (rows * tileWidth) / 2,
    originY: lift,
    tileWidth,
    collisions: rectangles(columns, rows, (column, row) => !free(column, row)),
    defaultPlace: tileOf(room.start),
    seats: (room.spaces[0]?.seats ?? []).map((seat) => ({
      id: seat.id,
      ...tileOf(seat),
      orientation: facing(seat.yaw),
    })),
  };
}

/** Where somebody of that yaw looks on the picture, as maps name it: up is north. */
function facing(yaw: number): string {
  const names = ['NW', 'W', 'SW', 'S', 'SE', 'E', 'NE', 'N'];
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
