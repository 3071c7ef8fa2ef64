import { afterEach, expect, test, vi } from 'vitest';
import type { Notice } from '../host/feeds/reactions';
import { tables } from './tables';
import { hearOfTrade } from './world';

afterEach(() => tables.clear());

test('an offer from whom one is trading with joins what one looks at, and asks nothing', async () => {
  const host = {
    dialogs: { ask: vi.fn().mockResolvedValue({ confirmed: false }) },
    open: { open: vi.fn() },
    toasts: { show: vi.fn() },
    text: (key: string) => key,
  };
  const hear = (senderUid: string) =>
    hearOfTrade({ senderUid, senderName: 'Ana', link: 'offered' } as Notice, host as never);
  const look = vi.fn();
  tables.set('ana', look);
  await hear('ana');
  expect(look).toHaveBeenCalledOnce();
  expect(host.dialogs.ask).not.toHaveBeenCalled();
  await hear('ben');
  expect(host.dialogs.ask).toHaveBeenCalledOnce();
});
