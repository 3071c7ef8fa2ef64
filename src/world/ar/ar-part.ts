import type { WorldPart } from '../client/part';

/** Rooms that are seen on printed markers. Their code comes with the first of them. */
export const arPart: WorldPart = {
  name: 'ar',
  views: ['deep'],
  async enter(client, { ar }) {
    if (!ar) return;
    const { lookThroughCamera } = await client.loads.track(import('./room'));
    return lookThroughCamera(client);
  },
};
