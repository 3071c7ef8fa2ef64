/*
 * Describes a room as plain data: its spaces, arrivals, bounds, lights, panoramas and the
 * addresses of their files. Spaces and panoramas refer to each other by position in the room's
 * lists, so the order of those lists is part of the result. Everything passes through the rounding
 * at the end.
 */
import type { FloorFile, PanoramaFile, PlaceFile } from '../../../src/model/place-file';
import type { Room, Space, Viewpoint } from '../kit/room';

const ADDRESS = '/assets/rooms/';

export function placeFile(room: Room, floor?: FloorFile): PlaceFile {
  const address = `${ADDRESS}${room.id}/`;
  // The id is the index in room.spaces, each space leads to all the others, and defaultSpace 0
  // means the first one.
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
    ...(floor && { floor: { ...floor, bg: address + floor.bg, fg: address + floor.fg } }),
    thumbnail: `${address}thumbnail.jpg`,
  });
}

function panoramaFile({ id, name, at }: Viewpoint, all: readonly Viewpoint[], address: string): PanoramaFile {
  const [x, y, z] = at;
  // idx counts in the full list, as leaving out the panorama itself doesn't shift the others.
  const transitions = all.flatMap((other, idx) => {
    if (other.id === id) return [];
    const [dx, dy] = [other.at[0] - x, other.at[1] - y];
    // Dividing by this brings every arrow to length 5: an offset of (6, 8) is 10 long, so far is 2
    // and the arrow (3, 4).
    const far = Math.hypot(dx, dy) / 5;
    return [{ idx, x: dx / far, y: dy / far, z: -1, name: other.name }];
  });
  const picture = (width: number, kind = 'jpg') => `${address}${id}-${width}.${kind}`;
  return {
    id,
    name,
    x,
    y,
    z,
    pbig: picture(4096, 'webp'),
    pmed: picture(2048),
    psma: picture(1024),
    r: 0,
    transitions,
  };
}

/**
 * Serves a single space as well as the whole room. It needs at least one floor, since the minimum
 * of nothing is Infinity.
 */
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
