/*
 * Feeds the own user's tile to the zones when a walk begins, stops or jumps, and when talk zones
 * are repainted. The zones answer with a value, and the tiles of that value are tinted.
 */
import { tileOf } from '../ground';
import { Overlay } from '../overlay';
import type { FlatPart } from '../room';
import { Zones } from './zones';

/** VoiceTalk zones, silent ones and those with a stream: entered as the walk there begins, checked again where it ends. */
export const watchZones: FlatPart = (client, stage, room) => {
  const { pose } = client;
  let overlay: Overlay | undefined;
  const zones = new Zones(client, (value) => {
    // The old tint goes first, so at most one is shown; a value of 0 leaves none.
    overlay?.remove();
    overlay = value ? new Overlay(stage, 'talkTransparency') : undefined;
    overlay?.show((room.localTalks ?? []).filter(({ v }) => v === value));
  });
  const here = () => client.visit.placed && zones.positionAdjust(tileOf(pose.at));
  stage.on('heads', (to) => {
    if (client.ground.way(pose.at, { x: to.x + 0.5, y: to.y + 0.5, z: 0 }).length) zones.positionAdjust(to);
  });
  stage.on('painted', (grid) => grid === 'localTalks' && here());
  const heard = [pose.on('stopped', here), pose.on('jumped', here)];
  // Remembers the last stream seen, so the sign is shown once for each new one and not at every
  // step.
  let own: unknown;
  const stepped = client.engine.on('stepped', () => {
    const streamed = client.people.streamed.get(client.uid);
    if (streamed === own) return;
    own = streamed;
    if (own) zones.showSign();
  });
  return () => {
    heard.forEach((listener) => pose.off(listener));
    client.engine.off(stepped);
  };
};
