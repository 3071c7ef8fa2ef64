import type { Box, GridCells, GridName, GridTile } from '../../model/room';
import type { End } from '../client/part';

/** `talkTransparency` tints the talk zone that one stands in; the others show a grid while it is painted. */
export type MarkKind = GridName | 'talkTransparency';

/** Coloured tiles on the floor. */
export interface FloorMarks {
  /** What these cells hold, also from now on where `change` says that they have changed. */
  show(cells: GridCells): void;
  change(box: Box): void;
  /** The tiles under a brush that paints nothing yet. */
  point?(box: Box | undefined): void;
  remove(): void;
}

/** A floor to paint on, of tiles or of metres. */
export interface PaintedFloor {
  /** The one that the pointer is on. */
  tile(): GridTile | undefined;
  /** The one that the user stands on. */
  here(): GridTile;
  /** Where the middle of a tile is on the canvas: from -1 to 1, y upwards. */
  seen(tile: GridTile): { x: number; y: number };
  mark(kind: MarkKind): FloorMarks;
  /** The user begins to paint. */
  open?(): End;
  /** The user has painted a grid anew. */
  painted?(grid: GridName): void;
}
