import { readFileSync } from 'node:fs';
import type { GridRectangle } from '../../src/model/room';

export interface Spot {
  x: number;
  y: number;
  z: number;
  /** Forward is (sin yaw, −cos yaw). */
  yaw: number;
}

interface Screen extends Spot {
  id: string;
  width: number;
  height: number;
}

/** What the platform's places say about themselves, in metres with z up. */
export interface PlaceFile {
  thumbnail: string;
  defaultPlace: Spot;
  spaces: {
    id: number;
    name: string;
    model: string;
    transitions: number[];
    seats: (Spot & { id: string; kind: string })[];
    screens: Screen[];
    npcSpots: (Spot & { id: string; role: string })[];
  }[];
  panoramas: {
    id: string;
    name: string;
    x: number;
    y: number;
    z: number;
    pbig: string;
    pmed: string;
    psma: string;
  }[];
  /** The same place as a picture over tiles. */
  floor: {
    bg: string;
    fg: string;
    columns: number;
    rows: number;
    width: number;
    height: number;
    originX: number;
    originY: number;
    tileWidth: number;
    collisions: GridRectangle[];
    defaultPlace: { x: number; y: number };
    seats: { id: string; x: number; y: number; orientation: string }[];
  };
}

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
