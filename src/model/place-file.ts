import type { GridRectangle } from './room';

export interface Spot {
  x: number;
  y: number;
  z: number;
  /** Radians; 0 looks to −y, a quarter turn to +x: forward is (sin yaw, −cos yaw). */
  yaw: number;
}

export interface Seat extends Spot {
  id: string;
  kind: 'bench' | 'chair' | 'sofa' | 'stool' | 'armchair';
}

export interface Screen extends Spot {
  id: string;
  width: number;
  height: number;
}

/** What `place.json` holds: all that the seed and the client want to know about a room beside its pictures. */
export interface PlaceFile {
  id: string;
  name: string;
  /** Metres, x east, y north, z up, in every list but `floor`. Yaw 0 looks to −y: forward is (sin yaw, −cos yaw). */
  axes: 'z-up';
  /** The room's spaces in the order of its 3D backgrounds: the index is the space's number. */
  spaces: SpaceFile[];
  defaultPlace: Spot;
  defaultSpace: number;
  arrivals: Spot[];
  bounds: { x0: number; y0: number; x1: number; y1: number };
  lights: LightsFile;
  panoramas: PanoramaFile[];
  /** Only for places that are shown on tiles, too. */
  floor?: FloorFile;
  thumbnail: string;
}

export interface SpaceFile {
  id: number;
  name: string;
  model: string;
  /** Numbers of the spaces shown together with this one. */
  transitions: number[];
  bounds: { x0: number; y0: number; x1: number; y1: number };
  seats: Seat[];
  screens: Screen[];
  npcSpots: (Spot & { id: string; role: string })[];
}

export interface LightsFile {
  sun: { toSun: readonly [number, number, number]; color: string; intensity: number };
  hemisphere: { sky: string; ground: string; intensity: number };
  fog: { color: string; near: number; far: number };
  background: string;
}

export interface PanoramaFile {
  id: string;
  name: string;
  /** Where the picture was taken. On a sphere with `r` 0 its directions agree with the room's axes. */
  x: number;
  y: number;
  z: number;
  pbig: string;
  pmed: string;
  psma: string;
  r: 0;
  /** The other viewpoints: their number in this list, and where they lie seen from here, five metres off. */
  transitions: { idx: number; x: number; y: number; z: number; name: string }[];
}

/**
 * The first space as a 2D picture over tiles of one metre. Tile (0, 0) is the corner at the top of the picture;
 * columns (x) run to the lower right, which is +y of the room, rows (y) to the lower left, which is +x.
 */
export interface FloorFile {
  bg: string;
  fg: string;
  columns: number;
  rows: number;
  /** Size of the pictures, and where in them the top corner of tile (0, 0) lies. */
  width: number;
  height: number;
  originX: number;
  originY: number;
  /** Pixels of one tile from its left to its right corner; half as many from top to bottom. */
  tileWidth: number;
  collisions: GridRectangle[];
  defaultPlace: { x: number; y: number };
  seats: { id: string; x: number; y: number; orientation: string }[];
}
