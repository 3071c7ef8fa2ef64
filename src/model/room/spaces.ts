import type { TriggerMap } from '../actions/types';
import type { Point3 } from '../geometry';
import type { SpaceId } from '../same-space';
import type { StoredPoint } from '../spacial';

/** A room divided into a grid of cells, each `x` by `y` tiles. */
export interface SpaceGrid {
  columns: number;
  rows: number;
  x: number;
  y: number;
}

/** A rectangular area of a 2D room, bounds included. */
export interface RoomSpace {
  x0: number;
  y0: number;
  x1: number;
  y1: number;
  /** The editor stores `idx`; spaces built from a grid carry their cell number as `id`. */
  idx?: number;
  id?: SpaceId;
  /** The spaces whose users someone in this space sees and hears. */
  spa?: SpaceId[];
}

/** A marker that leads to another space. */
export interface SpaceTransition extends StoredPoint {
  /** The target's `id`, in rooms without `version` its position in the list. */
  idx: SpaceId;
  name?: string;
  rx?: number;
  ry?: number;
  rz?: number;
  /** Older rooms: the angle about z. */
  r?: number;
  sx?: number;
  sy?: number;
  sz?: number;
  /** The camera's angle after passing; 0 keeps the angle. */
  nextAngle?: number;
  /** A room icon shown instead of the default circle. */
  media?: SpaceId;
  triggers?: TriggerMap;
}

export type SpaceTriggers = TriggerMap & {
  /** The character that speaks on entering, at once or after so many milliseconds. */
  npc?: string | { id: string; time?: number };
  /** An entry of the room's sounds, played on entering a picture. */
  playAudio?: string;
};

/** A 360-degree picture or film. */
export interface PanoramaSpace {
  id?: SpaceId;
  name?: string;
  /** The picture at 4096 by 2048, 2048 by 1024 and 1024 by 512 pixels. */
  pbig?: string;
  pmed?: string;
  psma?: string;
  video?: string;
  x?: number;
  y?: number;
  /** Radius in tiles; 5 when absent. */
  ra?: number;
  /** Older rotation: `r` about y, tilted by `rx`. `rotate` counts only where `r` is absent. */
  r?: number;
  rx?: number;
  rotate?: Point3;
  transaction?: string;
  transitions?: SpaceTransition[];
  /** A link opened once, on the first entry. */
  onEnter?: string;
  triggers?: SpaceTriggers;
}

/** A 3D scene: a model or a Gaussian splat. */
export interface Background3D extends StoredPoint {
  id?: SpaceId;
  modelM?: string;
  splat?: string;
  img?: string;
  /** The spaces whose models are loaded while this one is shown, and those removed on entering it. */
  transitions?: { idx: SpaceId }[];
  transitionsToRemove?: { idx: SpaceId }[];
  triggers?: SpaceTriggers;
}

/** Back and front picture of a 2D space, with its offset in tiles. */
export interface Background2D {
  bg: string;
  fg?: string;
  x?: number;
  y?: number;
  spa?: SpaceId[];
  transitions?: { idx: SpaceId }[];
}

/** The form that the spreadsheet import and the earlier background editor write. */
export interface LegacyBackground {
  x?: number;
  y?: number;
  x0?: number;
  y0?: number;
  x1?: number;
  y1?: number;
  img?: string;
  photo?: {
    img?: string;
    simg?: string;
    kind?: string;
    ra?: number;
    ry?: number;
    transitions?: SpaceTransition[];
  };
  spa?: SpaceId[];
  transitions?: { idx: SpaceId }[];
  model?: string;
}
