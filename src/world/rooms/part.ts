/*
 * Builds a room's scenery, brings the user into their space and follows them to others, until the
 * returned function stops the listening and releases the scenery.
 */
import type { WorldPart } from '../client/part';
import { RoomScenery } from './scenery';
import { welcomeTo } from './welcome';

/** Shows 3D rooms. */
export const roomPart: WorldPart = {
  name: 'room',
  views: ['deep'],
  async enter(client, room) {
    const scenery = new RoomScenery(client, room);
    client.ground = scenery.ground;
    let isHere = false;
    // Does nothing before the user has arrived, or where the space has no record.
    const welcome = () => {
      const space = isHere && scenery.space(client.visit.mySpace);
      if (space) welcomeTo(client, space);
    };
    // People are told of more than once; they arrive once.
    const arrived = client.once('arrived', () => {
      isHere = true;
      welcome();
    });
    const changed = client.visit.on('space', (space) => {
      void scenery.enterSpace(space);
      welcome();
    });
    // The listeners are set before this wait, so changes during loading are noticed.
    await scenery.enterSpace(client.visit.mySpace);
    return () => {
      client.off(arrived);
      client.visit.off(changed);
      scenery.release();
    };
  },
};
