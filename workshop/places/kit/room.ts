import type { Screen, Seat, Spot } from '../../../src/model/place-file';
import type { Daylight } from '../light/daylight';
import type { Floor } from '../output/ground';
import type { Place } from './place';

export type { Screen, Seat, Spot };

/** Puts a seat at the current origin, for somebody facing −y there. */
export type Sit = (id: string, kind: Seat['kind'], height: number) => void;

/** One space of a room: where people go, stand and sit in it. */
export interface Space {
  name: string;
  /** Name of its model file, without ending. */
  file: string;
  floors: Floor[];
  seats: Seat[];
  screens: Screen[];
  npcSpots: (Spot & { id: string; role: string })[];
}

/** The whole description of one room. Everything the build writes is made from it. */
export interface Room {
  id: string;
  name: string;
  /** Everything that is built, in all spaces. */
  place: Place;
  spaces: Space[];
  daylight: Daylight;
  start: Spot;
  /** Further places where visitors may arrive. */
  arrivals: Spot[];
  /** Colours for what the client lights itself: people and things. */
  mood: {
    sky: string;
    skyPower: number;
    ground: string;
    sun: string;
    sunPower: number;
    fog: string;
    fogNear: number;
    fogFar: number;
  };
  /** Eye-level views for the contact sheet; any further ones are for looking at while building. */
  views: View[];
  thumbnail: View;
  /**
   * The 2D picture: size of a tile in pixels, groups of pieces left out, metres shown above the far corner, and
   * the height where walls are cut off. Places without it are never shown on tiles.
   */
  floorPicture?: {
    tileWidth: number;
    without: readonly string[];
    headroom: number;
    cut: number;
    /** What of it stands for the room where it is listed, in parts of the whole width. */
    detail?: readonly [left: number, top: number, width: number];
  };
  panoramas: Viewpoint[];
}

/** A room that also exists as a picture over tiles. */
export type DrawnRoom = Room & Required<Pick<Room, 'floorPicture'>>;

export const isDrawn = (room: Room): room is DrawnRoom => room.floorPicture !== undefined;

export interface View {
  name: string;
  from: readonly [number, number, number];
  to: readonly [number, number, number];
  /** Upright opening angle in degrees. */
  angle?: number;
}

export interface Viewpoint {
  id: string;
  name: string;
  at: readonly [number, number, number];
}
