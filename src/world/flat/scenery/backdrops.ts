import { givenGround, type RoomRecord } from '../../../model/room';

/** A picture of a flat room, behind or before whoever stands in it. */
export interface Backdrop {
  /** The place of its entry among the room's backgrounds. */
  idx: number;
  url: string;
  before: boolean;
  /** How far it lies off the room's corner, in tiles. */
  x: number;
  y: number;
}

/** The pictures of a room: of its spaces, in the older list of them, or the only one. A new plot has been given one. */
export function backdropsOf(room: Partial<RoomRecord>): Backdrop[] {
  const { background2d, background, textures, tileMap } = room;
  const spaces = background2d?.length
    ? background2d
    : (background ?? []).map(({ img, x, y }) => ({ bg: img, fg: undefined, x, y }));
  const pictures = spaces.flatMap(({ bg, fg, x, y }, idx) => {
    const place = { idx, x: Number(x) || 0, y: Number(y) || 0 };
    return [
      ...(bg ? [{ ...place, url: bg, before: false }] : []),
      ...(fg ? [{ ...place, url: fg, before: true }] : []),
    ];
  });
  // Rooms with a tile map have their floor painted; the picture is that of the meeting table.
  const single = tileMap ? undefined : textures?.background || givenGround(room);
  if (pictures.length || !single) return pictures;
  return [{ idx: 0, url: single, before: false, x: 0, y: 0 }];
}

/** Pictures at the same place are floors of one house: whoever is in one of the spaces sees that one alone. */
export function isSeenFrom(backdrop: Backdrop, space: number, all: readonly Backdrop[]): boolean {
  const there = all.filter(({ x, y }) => x === backdrop.x && y === backdrop.y);
  const shown = there.some(({ idx }) => idx === space) ? space : Math.min(...there.map(({ idx }) => idx));
  return backdrop.idx === shown;
}
