/*
 * Passes the user's tile to Zones when the pose stops or jumps, and whenever the returned look is
 * called, provided the visit is placed. Zones decides which zone counts and calls back into tint,
 * which swaps the marks on the floor. The caller must call end, which removes the listeners and
 * the marks.
 */
import type { Tile } from '../../engine/core';
import { GridCells, type DeliveredRoom } from '../../model/room';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import type { FloorMarks, PaintedFloor } from './floor';
import { Zones } from './zones';

/** Takes the user into the talk zones of the room and out of them, and tints the floor of the one they are in. */
export function followZones(
  client: Client,
  room: DeliveredRoom,
  { here, mark }: Pick<PaintedFloor, 'mark'> & { here(): Tile },
): { zones: Zones; look(): void; end: End } {
  const { pose, visit } = client;
  let marks: FloorMarks | undefined;
  const tint = (value?: number) => {
    marks?.remove();
    marks = value ? mark('talkTransparency') : undefined;
    marks?.show(new GridCells((room.localTalks ?? []).filter((zone) => zone?.v === value)));
  };
  const zones = new Zones(client, tint);
  const look = () => void (visit.placed && zones.positionAdjust(here()));
  const heard = [pose.on('stopped', look), pose.on('jumped', look)];
  const arrived = client.on('arrived', () => zones.arrive());
  const changed = visit.on('edited', (fields) => {
    if (!('localTalks' in fields)) return;
    // The place comes first, so that show then tints the zone now present, also where only its
    // shape has changed.
    look();
    zones.show();
  });
  const end = () => {
    heard.forEach((listener) => pose.off(listener));
    client.off(arrived);
    visit.off(changed);
    marks?.remove();
  };
  return { zones, look, end };
}
