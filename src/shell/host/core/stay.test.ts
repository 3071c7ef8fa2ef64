/*
 * Takes one Stay through two rooms, the first with a company and the second without, and watches
 * `state.company`. The host has only what this path touches.
 */
import { signal } from '@angular/core';
import { afterEach, expect, test, vi } from 'vitest';
import type { DocumentPath } from '../../../catalogue';
import type { DeliveredRoom } from '../../../model/room';
import type { Host } from './host';
import { Stay } from './stay';

afterEach(() => vi.unstubAllGlobals());

test('whoever goes on to a room of their own leaves the company of the last one behind', async () => {
  vi.stubGlobal('sessionStorage', { getItem: () => null });
  // Parts of the visit listen on `window` from its start, so it must accept listeners.
  vi.stubGlobal('window', new EventTarget());
  const state = { event: { id: '1' }, instagramUser: { uid: 'ana' } } as unknown as Host['state'];
  const read = async ({ path }: DocumentPath<unknown>) =>
    path.endsWith('/oficina') ? { dbId: 'oficina' } : undefined;
  // Without a world, entering ends once the cover is lifted, which is why an empty object will do
  // for the frame.
  const view = {
    withoutWorld: true,
    fault: signal(undefined),
    covered: signal(true),
    showRoom: () => undefined,
  };
  const host = { state, view, backend: { records: { read } } } as unknown as Host;
  const stay = new Stay(host, {} as never, { getDefaultLanguage: () => 'pt' }, false);
  await stay.enter({ id: 'shop', event: '1', company: 'oficina' } as DeliveredRoom);
  // The company is looked up beside the entry, which doesn't wait for it when nobody is kept out.
  await vi.waitFor(() => expect(state.company?.dbId).toBe('oficina'));
  await stay.enter({ id: 'home', event: '1' } as DeliveredRoom);
  // Null, not undefined: the second lookup has cleared it.
  await vi.waitFor(() => expect(state.company).toBeNull());
});
