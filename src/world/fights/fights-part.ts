import type { WorldPart } from '../client/part';
import { defineStreamed } from '../flat/items/streamed';

/** Fights in 3D rooms. Their code comes with the first room where people may. */
export const fightsPart: WorldPart = {
  name: 'fights',
  views: ['deep'],
  async enter(client, room) {
    if (!room.combat || !room.gamepath) return undefined;
    defineStreamed(client.engine);
    const { enterFights } = await import('./fights');
    return client.room === room ? enterFights(client, room) : undefined;
  },
};
