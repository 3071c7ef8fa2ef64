/*
 * Checks which question or screen a stored container leads to, by its distance and by who opens
 * it. A mock host collects the titles of the questions and the names of the screens, and each row
 * gives what is expected of both.
 */
import { expect, test, vi } from 'vitest';
import type { Host } from '../host/core/host';
import type { DialogOptions } from '../kit/dialogs/dialog-options';
import { openContainer } from './world';

// 300 still opens and 301 does not, so the limit itself is within reach.
test.each([
  ['near', 'ana', 300, undefined, ['containerModal']],
  ['far', 'ana', 301, 'EVENT_COMPONENT_14', []],
  ['as a guest', '-12', 1, 'EVENT_COMPONENT_16', ['registerSocialModal']],
])('opening a container %s', async (_how, uid, distance, title, screens) => {
  const titles: (string | undefined)[] = [];
  const opened = vi.fn();
  const host = {
    dialogs: {
      ask: async (asked: DialogOptions) => {
        titles.push(asked.title);
        // Each question is confirmed, which takes the guest on to the screen for registering.
        return { by: 'confirm', confirmed: true, values: {} };
      },
    },
    open: { knows: () => true, open: opened },
    text: (key: string) => key,
    state: { instagramUser: { uid }, room: { id: '1' } },
  } as unknown as Host;
  await openContainer({ param: { isDB: true }, id: 'box', distance }, host);
  expect(titles).toEqual(title ? [title] : []);
  expect(opened.mock.calls.map(([id]) => id as string)).toEqual(screens);
});
