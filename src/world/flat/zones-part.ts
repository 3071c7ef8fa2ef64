import { followZones } from '../painting/follow-zones';
import { tileOf } from './ground';
import { Overlay } from './overlay';
import type { FlatPart } from './room';

/** Talk zones, silent ones and those with a stream: entered as the walk there begins, checked again where it ends. */
export const watchZones: FlatPart = (client, stage, room) => {
  const { pose } = client;
  const { zones, end } = followZones(client, room, {
    here: () => tileOf(pose.at),
    mark: (kind) => new Overlay(stage, kind),
  });
  stage.on('heads', (to) => {
    if (client.ground.way(pose.at, { x: to.x + 0.5, y: to.y + 0.5, z: 0 }).length) zones.positionAdjust(to);
  });
  let own: unknown;
  const stepped = client.engine.on('stepped', () => {
    const streamed = client.people.streamed.get(client.uid);
    if (streamed === own) return;
    own = streamed;
    if (own) zones.showSign();
  });
  return () => {
    end();
    client.engine.off(stepped);
  };
};
