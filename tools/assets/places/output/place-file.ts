import type { Room, Seat, Screen, Space, Spot, Viewpoint } from '../kit/room';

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
  floor: FloorFile;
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
  npcSpots: Space['npcSpots'];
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
  collisions: { x: number; y: number; w: number; h: number; v: 1 }[];
  defaultPlace: { x: number; y: number };
  seats: { id: string; x: number; y: number; orientation: string }[];
}

const ADDRESS = '/assets/rooms/';

export function placeFile(room: Room, floor: FloorFile): PlaceFile {
  const address = `${ADDRESS}${room.id}/`;
  const spaces = room.spaces.map((space, id) => ({
    id,
    name: space.name,
    model: `${address}${space.file}.glb`,
    transitions: room.spaces.map((_, other) => other).filter((other) => other !== id),
    bounds: boundsOf([space]),
    seats: space.seats,
    screens: space.screens,
    npcSpots: space.npcSpots,
  }));
  const { mood, daylight } = room;
  return rounded({
    id: room.id,
    name: room.name,
    axes: 'z-up',
    spaces,
    defaultPlace: room.start,
    defaultSpace: 0,
    arrivals: room.arrivals,
    bounds: boundsOf(room.spaces),
    lights: {
      sun: { toSun: daylight.toSun, color: mood.sun, intensity: mood.sunPower },
      hemisphere: { sky: mood.sky, ground: mood.ground, intensity: mood.skyPower },
      fog: { color: mood.fog, near: mood.fogNear, far: mood.fogFar },
      background: mood.fog,
    },
    panoramas: room.panoramas.map((viewpoint) => panoramaFile(viewpoint, room.panoramas, address)),
    floor: { ...floor, bg: address + floor.bg, fg: address + floor.fg },
    thumbnail: `${address}thumbnail.jpg`,
  });
}

function panoramaFile({ id, name, at }: Viewpoint, all: readonly Viewpoint[], address: string): PanoramaFile {
  const [x, y, z] = at;
  const transitions = all.flatMap((other, idx) => {
    if (other.id === id) return [];
    const [dx, dy] = [other.at[0] - x, other.at[1] - y];
    const far = Math.hypot(dx, dy) / 5;
    return [{ idx, x: dx / far, y: dy / far, z: -1, name: other.name }];
  });
  const picture = (width: number) => `${address}${id}-${width}.jpg`;
  return {
    id,
    name,
    x,
    y,
    z,
    pbig: picture(4096),
    pmed: picture(2048),
    psma: picture(1024),
    r: 0,
    transitions,
  };
}

export function boundsOf(spaces: readonly Space[]) {
  const floors = spaces.flatMap((space) => space.floors);
  return {
    x0: Math.min(...floors.map((floor) => floor.x0)),
    y0: Math.min(...floors.map((floor) => floor.y0)),
    x1: Math.max(...floors.map((floor) => floor.x1)),
    y1: Math.max(...floors.map((floor) => floor.y1)),
  };
}

/** Millimetres are enough; longer numbers only make the file differ from machine to machine. */
function rounded<T>(value: T): T {
  return JSON.parse(
    JSON.stringify(value, (_, v: unknown) => (typeof v === 'number' ? Math.round(v * 1000) / 1000 : v)),
  ) as T;
}
