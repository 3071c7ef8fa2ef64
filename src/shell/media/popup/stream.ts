/** What the user stands near, and how far from it, along both axes. */
export interface NearMedia {
  distance?: number;
  dx?: number;
  dy?: number;
}

/** From 0 to 100, louder the nearer; undefined for what sounds the same everywhere. */
export function volumeAt({ distance, dx = 0, dy = 0 }: NearMedia): number | undefined {
  if (!distance || distance < 0) return undefined;
  return Math.max(0, Math.min(100, (100 * (distance - Math.max(dx, dy))) / distance));
}

/** Here it is not worth hearing any more. */
export const FAINT = 5;
const CLEAR = 80;
const CLOSE = 2;

/** Whether somebody has come so near that they want to see it. */
export function isClose(near: NearMedia): boolean {
  return (volumeAt(near) ?? 0) > CLEAR || Math.max(near.dx ?? 0, near.dy ?? 0) <= CLOSE;
}

/** So many views further down the street is somebody who has walked so far in the room, along its first axis. */
export const stepsBetween = (from: number, to: number): number => (to - from > 1 ? Math.ceil(to - from) : 0);
