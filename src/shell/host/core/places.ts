import type { Point3 } from '../../../model/geometry';

interface Place {
  position: Point3;
  space: string | number;
  /** Where they looked, in radians; rooms seen from above don't know it. */
  facing?: number;
}

const places = new Map<string, Place>();

/** Where the user was last in a room, since the page was opened: whoever makes a door shows by it where it leads. */
export const placeIn = (room: string): Place | undefined => places.get(room);

export const rememberPlace = (room: string, place: Place): void => void places.set(room, place);
