/*
 * Checks how the trade listener picks between calling the look registered for a sender and raising
 * a question, with mocks in place of the host.
 */
import { afterEach, expect, test, vi } from 'vitest';
import type { Notice } from '../host/feeds/reactions';
import { tables } from './tables';
import { hearOfTrade } from './world';

// The map is shared by the whole module, so an entry left behind would change the path that a
// later test takes.
afterEach(() => tables.clear());

test('an offer from whom one is trading with joins what one looks at, and asks nothing', async () => {
  const end = vi.fn();
  const host = {
    dialogs: { ask: vi.fn(), show: vi.fn(() => ({ answer: new Promise(() => undefined), end })) },
    open: { open: vi.fn() },
    toasts: { show: vi.fn() },
    text: (key: string) => key,
  };
  const hear = (senderUid: string, link = 'offered') =>
    hearOfTrade({ senderUid, senderName: 'Ana', link } as Notice, host as never);
  const look = vi.fn();
  tables.set('ana', look);
  await hear('ana');
  expect(look).toHaveBeenCalledOnce();
  expect(host.dialogs.show).not.toHaveBeenCalled();
  // Not awaited: the mocked answer stays pending, so waiting would hang the test. The dialog is
  // shown before the listener's first await, so the check can follow at once.
  void hear('ben');
  expect(host.dialogs.show).toHaveBeenCalledOnce();
  // The question goes with the offer.
  void hear('ben', 'withdrawn');
  expect(end).toHaveBeenCalledOnce();
});
