import type { PositionDocument } from '../../../model/position';

/**
 * The presence channel for one more user of a space: the highest one in use, or the next when that is full. `places`
 * are the space's, highest channel first.
 */
export function channelFor(places: readonly Pick<PositionDocument, 'ch'>[], capacity: number): number {
  const top = places[0]?.ch ?? 0;
  const inTop = places.filter(({ ch = 0 }) => ch === top).length;
  return inTop + 1 > capacity ? top + 1 : top;
}
