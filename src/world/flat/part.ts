import type { WorldPart } from '../client/part';

/** Rooms of tiles. Their code comes with the first of them. */
export const flatPart: WorldPart = {
  name: 'flat',
  views: ['flat'],
  async enter(client, room) {
    const { enterFlatRoom } = await client.loads.track(import('./room'));
    return enterFlatRoom(client, room);
  },
};
