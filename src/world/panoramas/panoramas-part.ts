import type { WorldPart } from '../client/part';

/** Rooms of 360-degree pictures. Their code comes with the first of them. */
export const panoramasPart: WorldPart = {
  name: 'panoramas',
  views: ['photo'],
  async enter(client, room) {
    const { enterPictureRoom } = await client.loads.track(import('./room'));
    return client.room === room ? enterPictureRoom(client, room) : undefined;
  },
};
