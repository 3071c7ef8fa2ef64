import type { Client } from '../client/client';
import type { End } from '../client/part';
import type { ItemEntity } from '../items/item-entity';
import { turn, yawTo } from '../control/yaw';

/** Radians to either side that narrow screens show too. */
const IN_VIEW = 0.3;
/** Straight ahead the user's own figure hides it: so many radians to the side it is seen past them. */
const PAST = 0.45;
/** Metres at which a thing is still seen well, and from which one further away is looked at. */
const NEAR = 12;
const BEFORE = 4;

/**
 * Whoever chooses a thing from a list sees it: the view turns there, and goes near to what stands far away, until the
 * user walks or is done with it.
 */
export function showChosen(client: Client, { place }: ItemEntity): End {
  const { engine, pose, view } = client;
  const aside = turn(view.cameraAngleX, yawTo(pose.at, place));
  if (!view.hidesSelf) view.cameraAngleX += aside - (aside < 0 ? -PAST : PAST);
  else if (Math.abs(aside) > IN_VIEW) view.cameraAngleX += aside;
  const [x, y] = [place.x - pose.at.x, place.y - pose.at.y];
  const far = Math.hypot(x, y);
  if (far < NEAR) return () => undefined;
  const part = 1 - BEFORE / far;
  view.pan = { x: x * part, y: y * part };
  const end = () => {
    engine.off(walked);
    view.pan = { x: 0, y: 0 };
  };
  const walked = engine.on('stepped', () => {
    if (pose.walking) end();
  });
  return end;
}
