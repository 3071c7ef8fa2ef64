import type { Vector } from '../../engine/core';
import type { RoomRecord } from '../../model/room';
import type { Signs } from '../client/people';

const NEAR = 0.9;
const FAR = 0.01;
/** Voices don't break off at the border: they fade over this part of the distance. */
const FADE = 0.25;

/** How loud somebody is heard who stands so far away along both axes. Where a room has no distance, everybody is far. */
export function loudness(
  { volume }: Signs,
  away: Pick<Vector, 'x' | 'y'>,
  { talkDistance = 0, tileSize = 1 }: Pick<RoomRecord, 'talkDistance' | 'tileSize'>,
): number {
  if (volume !== -1) return volume;
  const reach = talkDistance * (tileSize || 1);
  if (!reach) return FAR;
  const beyond = Math.max(Math.abs(away.x), Math.abs(away.y)) / reach - 1;
  if (beyond < 0) return NEAR;
  return Math.max(FAR, NEAR * (1 - beyond / FADE));
}
