import type { Point3 } from '../../../model/geometry';

interface Place {
  position: Point3;
  space: string | number;
  /** Where they looked, in radians; rooms seen from above don't know it. */
  facing?: number;
  /** Free ground before them, while they haven't moved since it was asked for. */
  ahead?: Point3;
}

const places = new Map<string, Place>();

/** Where the user was last in a room, since the page was opened: whoever makes a door shows by it where it leads. */
export const placeIn = (room: string): Place | undefined => places.get(room);

export function rememberPlace(room: string, place: Place): void {
  const before = places.get(room);
  const hasMoved = before?.position.x !== place.position.x || before.position.y !== place.position.y;
  places.set(room, { ...(!hasMoved && before.ahead && { ahead: before.ahead }), ...place });
}
