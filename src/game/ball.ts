import type { Place } from './records';

/** Tiles a second. */
export const KICK_SPEED = 4;
/** A user kicks one ball at most this often, in milliseconds. */
export const KICK_PAUSE = 1000;

/** Where a ball goes when a user at `user` touches it, in tiles: straight away from them. */
export function kickTarget(ball: Place, user: Place): Place | undefined {
  const dx = ball.x - user.x;
  const dy = ball.y - user.y;
  const touches = ball.x !== 0 && ball.y !== 0 && Math.abs(dx) < 1 && Math.abs(dy) < 1;
  return touches ? { x: ball.x + 2 * dx, y: ball.y + 2 * dy } : undefined;
}

/** A ball beside a blocked tile is put on the tile across from it; of several such tiles the last one counts. */
export function pushedOff(
  x: number,
  y: number,
  blocked: (x: number, y: number) => boolean,
): Place | undefined {
  let place: Place | undefined;
  if (blocked(x - 1, y)) place = { x: x + 1, y };
  if (blocked(x + 1, y)) place = { x: x - 1, y };
  if (blocked(x, y - 1)) place = { x, y: y + 1 };
  if (blocked(x, y + 1)) place = { x, y: y - 1 };
  return place;
}
