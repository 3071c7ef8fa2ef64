import type { SpaceId } from '../../model/same-space';
import type { Client } from '../client/client';

/** Takes the user into another picture. Without an angle they go on looking the same way. */
export function enterPicture({ visit, pose, view }: Client, space: SpaceId, angle?: number): void {
  if (angle) view.cameraAngleX = angle;
  pose.yaw = view.cameraAngleX;
  visit.mySpace = space;
  pose.jump(0, 0, 0);
}
