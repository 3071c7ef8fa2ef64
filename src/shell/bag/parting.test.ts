/*
 * Runs give in rooms with different company and checks what the first dialog says, whom it offers
 * and which guest, if any, gets a notice. The host is made by hand, so questions and notices land
 * in an array and a mock where they can be compared.
 */
import '@angular/compiler';
import { expect, test, vi } from 'vitest';
import type { Host } from '../host/core/host';
import type { DialogOptions } from '../kit/dialogs/dialog-options';
import { give } from './parting';

test.each([
  ['alone', [], true, 'BAG_GIVE_NOBODY', undefined, undefined],
  ['among guests', ['-1'], false, 'BAG_GIVE_GUESTS', undefined, undefined],
  ['among guests, looking after the room', ['-1'], true, 'BAG_GIVE_GUESTS', undefined, '-1'],
  ['among several', ['-1', '-2'], true, 'BAG_GIVE_GUESTS', ['-1', '-2'], '-2'],
  ['beside a guest and Rui', ['-1', 'rui'], true, 'BAG_GIVE_GUESTS', ['rui'], undefined],
])('giving %s', async (_how, others, runsRoom, said, choice, asked) => {
  const dialogs: DialogOptions[] = [];
  const add = vi.fn((_place: unknown, _notice: { link: string }) => Promise.resolve());
  const host = {
    dialogs: {
      // Says yes only to the question about signing up. The dialog for giving comes back
      // unconfirmed, so no case gets as far as asking the server.
      ask: async (options: DialogOptions) => {
        dialogs.push(options);
        const confirmed = options.confirm === 'PERSON_REGISTER';
        return { confirmed, values: choice ? { to: choice.at(-1)! } : {} };
      },
    },
    backend: { feeds: { add } },
    presence: { people: { list: ['ana', ...others].map((uid) => ({ uid, full_name: uid })) } },
    state: {
      instagramUser: { uid: 'ana', full_name: 'Ana' },
      room: { id: '1' },
      grounds: { room: { id: '1', admin: runsRoom ? ['ana'] : [] } },
    },
    text: (key: string) => key,
  } as unknown as Host;
  await give({ objectId: 'bowl', name: 'Bowl' }, host);
  const [{ text, inputs } = {}] = dialogs;
  expect(text).toBe(said);
  expect(inputs?.[0]?.options?.map(({ value }) => value)).toEqual(choice);
  // The notice is expected to link to the guest's uid. A single guest is asked without a choice
  // field.
  expect(add.mock.calls.map(([, { link }]) => link)).toEqual(asked ? [asked] : []);
});
