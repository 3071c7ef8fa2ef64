/*
 * Checks that a forbidden verb is still offered but, when run, only tells the user why it will not
 * work.
 */
import '@angular/compiler';
import { expect, test, vi } from 'vitest';
import type { ItemDocument } from '../../model/item';
import type { Host } from '../host/core/host';
import { verbsFor } from './verbs';

// The first thing has no link, so its picture is what gets it the verb for showing. The second
// lies in a room with ground, which leaves only its own ban as the reason.
test.each<[what: string, verb: string, thing: ItemDocument, told: string]>([
  [
    'the control of a room to others',
    'show',
    { triggers: { onClick: [{ kind: 'room', param: {} }] }, thumbnail: '/a.png' },
    'CONTAINER_MODAL_24',
  ],
  ['a thing that stays in the bag onto the floor', 'drop', { undroppable: true }, 'CONTAINER_MODAL_30'],
])('nobody brings %s', async (_what, id, thing, told) => {
  const [fail, ask, send] = [vi.fn(), vi.fn(), vi.fn()];
  const host = {
    dialogs: { fail, ask },
    world: { send },
    state: { instagramUser: { uid: 'ana' }, room: { id: '1' } },
    text: (key: string) => key,
  } as unknown as Host;
  const verbs = verbsFor({ thing, recipe: undefined, away: vi.fn(), wear: vi.fn() }, host);
  await verbs.find((verb) => verb.id === id)!.run();
  expect(fail.mock.calls).toEqual([[told]]);
  // No question was asked and the world heard nothing: the refusal came before either.
  expect([ask, send].flatMap(({ mock }) => mock.calls)).toEqual([]);
});
