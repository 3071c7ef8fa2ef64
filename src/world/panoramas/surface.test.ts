/*
 * Checks which textures a `Surface` shows and holds while its pictures arrive early, late or after
 * release. The loader is replaced by one that leaves its promises open in `asked`; `answer`
 * settles them one by one, and `held` loses an address when its texture is disposed.
 */
import type { Texture } from 'three';
import { beforeEach, expect, test, vi } from 'vitest';
import { Surface } from './surface';

/** Pictures under way and on the graphics card, by address. */
const asked = new Map<string, (picture: Texture) => void>();
const held = new Set<string>();

vi.mock('./textures', () => ({
  loadPanorama: (url: string) => new Promise((resolve) => asked.set(url, resolve as () => void)),
}));

async function answer(url: string): Promise<void> {
  held.add(url);
  asked.get(url)!({ name: url, dispose: () => held.delete(url) } as unknown as Texture);
  // A timer runs after the waiting promise callbacks, so the surface has dealt with the picture
  // before anything is expected.
  await new Promise((resolve) => setTimeout(resolve));
}

beforeEach(() => {
  vi.stubGlobal('window', globalThis);
  asked.clear();
  held.clear();
});

test('the small picture is there first and last, whatever comes late is given back', async () => {
  const surface = new Surface({ psma: '/s', pbig: '/b' }, false, () => undefined);
  const prepared = surface.prepare();
  await answer('/s');
  await prepared;
  expect(surface.texture?.name).toBe('/s');

  let settle = () => {};
  void surface.enter(new Promise<void>((resolve) => (settle = resolve)));
  await answer('/b');
  // The large picture has arrived, but the calm moment hasn't.
  expect(surface.texture?.name).toBe('/s');
  settle();
  await vi.waitFor(() => expect(surface.texture?.name).toBe('/b'));

  surface.leave();
  expect([...held]).toEqual(['/s']);
  void surface.enter(Promise.resolve());
  surface.leave();
  await answer('/b');
  expect([...held]).toEqual(['/s']);
  surface.release();
  expect(held.size).toBe(0);
  // Release comes before the answer, so even the small picture must be disposed on arrival.
  void surface.prepare();
  surface.release();
  await answer('/s');
  expect(held.size).toBe(0);
});
