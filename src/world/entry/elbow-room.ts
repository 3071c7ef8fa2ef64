import type { PositionDocument } from '../../model/position';
import type { Client } from '../client/client';
import { besideOthers, isTooClose } from './beside';

/** How long after the entry others may still turn out to stand on the same spot: a slow phone hears of them late. */
const SETTLES_WITHIN = 60_000;

/**
 * People who come in at the same moment don't know of each other yet, and get the same spot. Whoever has not moved
 * since steps aside as soon as the other one shows. Returns the end of it.
 */
export function keepElbowRoom(client: Client): () => void {
  const { people, pose } = client;
  let spot = { ...pose.at };
  const look = (position: PositionDocument | undefined) => {
    if (pose.at.x !== spot.x || pose.at.y !== spot.y) return end();
    // Whoever has no height yet is still on the way, and will look for a place of their own.
    if (!position || position.uid === people.uid || position.z === undefined) return;
    if (!isTooClose(position, spot)) return;
    spot = besideOthers(client, spot);
    pose.jump(spot.x, spot.y, spot.z);
  };
  /** The game server may know of somebody before it is told where they stand. */
  const unplaced = new Set([...people.all].filter(({ position }) => !position).map(({ uid }) => uid));
  const listeners = [
    people.on('came', ({ uid, position }) => {
      if (position) look(position);
      else unplaced.add(uid);
    }),
    people.on('moved', ({ uid }, position) => {
      // Forced: put there, not passing by.
      if (unplaced.delete(uid) || position.f) look(position);
    }),
  ];
  const end = () => {
    window.clearTimeout(timer);
    for (const listener of listeners) people.off(listener);
  };
  const timer = window.setTimeout(end, SETTLES_WITHIN);
  return end;
}
