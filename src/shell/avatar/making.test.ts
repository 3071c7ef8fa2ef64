/*
 * Checks that Making draws nothing for a user when handing over the model fails. The window is a
 * bare event target, and the editor a plain object whose postMessage is watched.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Making } from './making';

const drawn = vi.fn();
/** The editor's page, which has just been opened. */
const editor = { postMessage: drawn } as unknown as Window;

beforeEach(() => {
  vi.stubGlobal('window', new EventTarget());
  vi.stubGlobal('location', { origin: 'https://site.example' });
  drawn.mockReset();
});
afterEach(() => vi.unstubAllGlobals());

function openEditor(): Making {
  const making = new Making({ contentWindow: editor } as HTMLIFrameElement, () => undefined);
  const data = { message: 'loaded', value: '' };
  // The editor reports itself ready at once, so a missing drawing can't be put down to waiting for
  // it.
  window.dispatchEvent(
    Object.assign(new Event('message'), { data, origin: location.origin, source: editor }),
  );
  return making;
}

test('a figure that its wearer doesn’t get leaves their pictures as they are', async () => {
  const wearer = { uid: 'ana', take: vi.fn(), store: vi.fn(), finish: vi.fn() };
  const kept = Promise.reject(new Error('The figure was not taken over.'));
  await expect(openEditor().run('/new.glb', wearer, kept)).rejects.toThrow('not taken over');
  // One more turn of the event loop gives a drawing begun late the time to show.
  await new Promise((turn) => setTimeout(turn));
  // The editor stores what it draws of a user.
  expect(drawn).not.toHaveBeenCalled();
});
