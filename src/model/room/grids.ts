import type { ActionParam, TriggerMap } from '../actions/types';
import type { SpaceId } from '../same-space';
import type { StoredPoint } from '../spacial';

/** A painted rectangle of tiles: columns `x` to `x + w - 1`, lines `y` to `y + h - 1`. */
export interface GridRectangle {
  x: number;
  y: number;
  w: number;
  h: number;
  /** 1 for collisions and transparencies, the colour index of a local-talk zone. */
  v: number;
  /** Makes a local-talk zone's conference distinct for each space. */
  space?: SpaceId;
}

export const GRIDS = ['collisions', 'transparencies', 'localTalks'] as const;
export type GridName = (typeof GRIDS)[number];

/** Zones of this value take their users out of every conference; in a stream zone the room's stream is shown. */
export const SILENT_ZONE = 16;
export const STREAM_ZONE = 15;

/** The colours of local-talk zones 1 to 16. The sheets of rooms of tiles show the same ones. */
export const ZONE_COLOURS = [
  '#3b82f6', '#f59e0b', '#10b981', '#ec4899', '#8b5cf6', '#84cc16', '#06b6d4', '#f97316',
  '#6366f1', '#eab308', '#14b8a6', '#d946ef', '#0ea5e9', '#22c55e', '#ef4444', '#64748b',
] as const; // prettier-ignore

export function covers({ x, y, w, h }: GridRectangle, column: number, line: number): boolean {
  return column >= x && column < x + w && line >= y && line < y + h;
}

/** The name of a local-talk zone's conference. */
export function zoneConference(room: string, zone: GridRectangle): string {
  const name = `${room}-${zone.v}`;
  return !zone.space ? name : `${name}-${zone.space}`;
}

/** A fixed object of an older 2D room, kept in the room record itself. */
export interface Decoration {
  objectId?: string;
  position: StoredPoint;
  /** In pixels; 40 by 40 by 40 when absent. */
  dimensions?: StoredPoint;
  name?: string;
  thumbnail?: string;
  /** Name of a picture in the room's `textures`. */
  texture?: string;
  sizeDistortion?: StoredPoint;
  animate?: boolean;
  cellIndex?: number;
  orientation?: string;
  triggers?: TriggerMap;
  param?: ActionParam;
  collision?: boolean;
  /** The blocked area relative to `position`, in tiles. */
  collisionData?: { x: number; y: number; width: number; height: number };
  effectAreaX?: number;
  effectAreaY?: number;
  effectAreaW?: number;
  effectAreaH?: number;
  effectMute?: boolean;
  /** "sittable", "ball", "npc", else a plain decoration. */
  kind?: string;
  deltas?: StoredPoint;
  static?: boolean;
  reach?: number;
}
