import type { Place } from '../../places/kit/place';
import { arc, ball, cylinder, tube } from '../../places/kit/shapes';
import { moved, type Point } from '../../places/kit/solid';

/** It hangs two metres down to the origin, where a red handle is. */
export function rope(place: Place): void {
  place.put(cylinder(0.022, 2.1, 6, 0), '#d9c08a');
  place.put(moved(ball(0.075, 10, 2.6), 0, 0, 0.2), '#c4382f');
}

/** A standpipe with a red wheel that looks to −y. */
export function gardenTap(place: Place): void {
  const [iron, red] = ['#3f7a62', '#d8432f'];
  place.put(cylinder(0.2, 0.1, 14, 0.02), '#d9cdb8');
  place.put(cylinder(0.06, 1.05, 10, 0.01), iron);
  place.put(moved(ball(0.09, 10), 0, 0, 1.05), iron);
  const rim = arc(0.19, 0, Math.PI * 2, 16).map(([x, z]): Point => [x, -0.15, z + 1.05]);
  place.put(tube(rim, 0.025, 6), red);
  for (const at of [0, 4, 8, 12]) place.put(tube([[0, -0.07, 1.05], rim[at]!], 0.016, 5), red);
}
