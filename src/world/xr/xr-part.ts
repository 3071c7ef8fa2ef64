import type { Client } from '../client/client';
import type { WorldPart } from '../client/part';

/** Rooms in 3D can be entered with a headset, where the browser knows one. Others fetch nothing of it. */
export const xrPart: WorldPart = {
  name: 'xr',
  install: (client) =>
    void offer(client).catch((error: unknown) => console.warn('No headset can be used here.', error)),
};

async function offer(client: Client): Promise<void> {
  if (!(await navigator.xr?.isSessionSupported('immersive-vr'))) return;
  const { openEntrance } = await import('./entrance');
  openEntrance(client);
}
