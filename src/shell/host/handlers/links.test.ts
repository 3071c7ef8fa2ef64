import { expect, test, vi } from 'vitest';
import type { Host } from '../core/host';
import { openLink } from './links';

test('whoever clicks links twice is asked once, and what is no page is never offered', async () => {
  let answer = () => {};
  const openExternalLink = vi.fn();
  const host = {
    dialogs: {
      ask: async () => {
        await new Promise<void>((resolve) => (answer = resolve));
        return { by: 'confirm', confirmed: true, values: {} };
      },
    },
    go: { link: vi.fn() },
    text: (key: string) => key,
    state: { instagramUser: { uid: 'ana' }, room: { id: '1' }, clicking: false },
    backend: { openExternalLink },
  } as unknown as Host;
  const first = openLink({ param: { link: '/a' } }, host);
  await openLink({ param: { link: '/b' } }, host);
  answer();
  await first;
  await openLink({ param: { link: 'javascript:alert(1)' } }, host);
  const inPage = openLink({ param: { link: 'www.example.com', reload: true } }, host);
  answer();
  await inPage;
  expect(host.go.link).toHaveBeenCalledWith('https://www.example.com');
  expect(openExternalLink.mock.calls).toEqual([['/a', true]]);
  expect(host.state.clicking).toBe(false);
});
