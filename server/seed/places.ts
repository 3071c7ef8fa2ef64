import { readFileSync } from 'node:fs';
import type { PlaceFile, Spot } from '../../src/model/place-file';

export type PlaceName = 'plaza' | 'lounge' | 'workshop';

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
