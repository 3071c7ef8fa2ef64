/*
 * Sends the same arrival through closeEmbed twice and checks what the shared state and the
 * presence hold afterwards.
 */
import { expect, test, vi } from 'vitest';
import type { Host } from '../host/core/host';
import { closeEmbed } from './world';

test('a thing with sound and a page plays its sound, and is told to the others once', () => {
  const patch = vi.fn();
  const state = { activeItens: {}, stream: undefined };
  const host = {
    open: { open: vi.fn() },
    presence: { patch },
    state,
    world: { send: vi.fn() },
  } as unknown as Host;
  const near = { activate: true, objectId: 'tv', param: { audio: '/a.mp3', embed: '/e' } };
  closeEmbed(near, host);
  // The second call finds tv already active, so no second patch goes out, though the media is
  // chosen again.
  closeEmbed(near, host);
  expect(state.stream).toBe('/a.mp3');
  expect(patch.mock.calls).toEqual([[{ it: { tv: true } }]]);
});
