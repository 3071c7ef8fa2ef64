import { readFileSync } from 'node:fs';
import type { FloorFile, PlaceFile, Spot } from '../../src/model/place-file';
import type { Decoration } from '../../src/model/room';

/** Places that are shown on tiles, too. */
type DrawnPlaceName = 'plaza' | 'workshop';
export type PlaceName =
  | DrawnPlaceName
  | ('lounge' | 'cinema' | 'market' | 'greenhouse' | 'meeting' | 'cellar' | 'yard' | 'school' | 'garage')
  | ('theatre' | 'theatre-blue' | 'bare-hall' | 'bare-shed');
type DrawnPlace = PlaceFile & { floor: FloorFile };

export function placeFiles(name: DrawnPlaceName): DrawnPlace;
export function placeFiles(name: PlaceName): PlaceFile;
export function placeFiles(name: PlaceName): PlaceFile {
  const file = new URL(`../../assets/public/rooms/${name}/place.json`, import.meta.url);
  return JSON.parse(readFileSync(file, 'utf8')) as PlaceFile;
}

/** Where a character stands, and in which space of the place. */
export function characterSpot(name: PlaceName, id: string): Spot & { space: number } {
  for (const { id: space, npcSpots } of placeFiles(name).spaces) {
    const spot = npcSpots.find((one) => one.id === id);
    if (spot) return { ...spot, space };
  }
  throw new Error(`Nobody can stand at ${id} in ${name}.`);
}

/** The seats that a place's picture from above shows, with how far each lies off the middle of its tile as one sees it. */
export function drawnSeats({ floor, spaces }: DrawnPlace): (Decoration & { orientation: string })[] {
  const { seats, bounds } = spaces[0]!;
  const tile = floor.tileWidth / 2;
  const offset = (place: number) => (place - Math.floor(place) - 0.5) * tile;
  return floor.seats.map(({ id, x, y, orientation }) => {
    const seat = seats.find((one) => one.id === id)!;
    const [right, left] = [offset(seat.y - bounds.y0), offset(seat.x - bounds.x0)];
    return {
      objectId: id,
      kind: 'sittable',
      position: { x, y, z: 0 },
      orientation,
      deltas: { x: Math.round(right - left), y: Math.round((right + left) / 2), z: 0 },
    };
  });
}
