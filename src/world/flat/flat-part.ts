import type { WorldPart } from '../client/part';

const [INSERT, DELETE] = [45, 46];

/** Rooms of tiles. Their code comes with the first of them. */
export const flatPart: WorldPart = {
  name: 'flat',
  views: ['flat'],
  install(client) {
    const { keys } = client;
    keys.define(DELETE, () => client.editing.emit('brush', false));
    keys.define(INSERT, () => client.editing.emit('brush', true));
  },
  async enter(client, room) {
    const { enterFlatRoom } = await client.loads.track(import('./room'));
    return client.room === room ? enterFlatRoom(client, room) : undefined;
  },
};
