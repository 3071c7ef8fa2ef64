import type { WorldPart } from '../client/part';
import { RoomScenery } from './scenery';

/** Shows 3D rooms. */
export const roomPart: WorldPart = {
  name: 'room',
  async enter(client, room) {
    if (!room.background3d?.length) return undefined;
    const scenery = new RoomScenery(client, room);
    client.ground = scenery.ground;
    const changed = client.visit.on('space', (space) => void scenery.enterSpace(space));
    await scenery.enterSpace(client.visit.mySpace);
    return () => {
      client.visit.off(changed);
      scenery.release();
    };
  },
};
