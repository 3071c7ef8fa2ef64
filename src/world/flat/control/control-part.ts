import type { FlatPart } from '../room';
import { FlatControl } from './control';

/** Gives the own user legs for tiles. The page's control hands them pointer and keys. */
export const controlUser: FlatPart = (client, stage, room) => {
  const { walk, view } = client;
  const control = new FlatControl(client, stage, room);
  stage.control = control;
  client.walk = control.legs;
  view.cameraAngleX = 0;
  view.pan = { x: 0, y: 0 };
  return () => (client.walk = walk);
};
