import { spaceAt } from '../../../model/room';
import type { FlatPart } from '../room';
import { FlatControl } from './control';

/** Gives the own user legs for tiles. The page's control hands them pointer and keys. */
export const controlUser: FlatPart = (client, stage, room) => {
  const { walk, view, visit, pose } = client;
  const control = new FlatControl(client, stage, room);
  stage.control = control;
  client.walk = control.legs;
  view.cameraAngleX = 0;
  view.pan = { x: 0, y: 0 };
  // Areas are drawn around those who stand there, and taken away from under their feet.
  const edited = visit.on('edited', ({ spaces }) => {
    if (spaces && !room.spaceSpec) visit.mySpace = spaceAt(spaces, pose.at);
  });
  return () => {
    client.walk = walk;
    visit.off(edited);
  };
};
