import type { Client } from '../client/client';

const STEP = 1.1;
const NEAREST = 4;
const FARTHEST = 0.5;

/** What the buttons around the world do with the view and the own figure. */
export function takeShellControls({ inbox, view, pose, visit }: Client): void {
  const zoom = (factor: number) =>
    (view.globalZoom = Math.min(NEAREST, Math.max(FARTHEST, view.globalZoom * factor)));
  inbox.take('zoomin', () => zoom(0.9));
  inbox.take('zoomout', () => zoom(STEP));

  inbox.take('updateUserStatus', (client, message) => {
    const status = 'params' in message ? message.params : undefined;
    if (!status?.location || (status.uid && status.uid !== client.uid)) return;
    const { x, y, z = pose.at.z, space } = status.location;
    if (space !== undefined) visit.mySpace = space;
    pose.jump(Number(x), Number(y), Number(z));
  });
}
