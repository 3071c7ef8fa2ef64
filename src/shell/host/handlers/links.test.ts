/*
 * Runs `openLink` through a double click, a script address and a link opened in place, with a
 * dialog that stays open until the test answers it.
 */
import { expect, test, vi } from 'vitest';
import type { Host } from '../core/host';
import { openOutside } from '../../../backend/records/outside-links';
import { openLink } from './links';

vi.mock('../../../backend/records/outside-links', async (original) => ({
  ...(await original<object>()),
  openOutside: vi.fn(),
}));

test('whoever clicks links twice is asked once, and what is no page is never offered', async () => {
  // Holds the resolver of the latest question, so the test chooses when it is answered.
  let answer = () => {};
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
  } as unknown as Host;
  const first = openLink({ param: { link: '/a' } }, host);
  // This returns only because the first question is still open; a second question would wait here
  // forever.
  await openLink({ param: { link: '/b' } }, host);
  answer();
  await first;
  // No answer is given here either, so the address must be refused before asking.
  await openLink({ param: { link: 'javascript:alert(1)' } }, host);
  const inPage = openLink({ param: { link: 'www.example.com', reload: true } }, host);
  answer();
  await inPage;
  expect(host.go.link).toHaveBeenCalledWith('https://www.example.com');
  expect(vi.mocked(openOutside).mock.calls.map(([link]) => link)).toEqual(['/a']);
  expect(host.state.clicking).toBe(false);
});
