/*
 * Runs `collect` against a hand-made host and checks which dialog it opens and whether the thing
 * is released. The fake dialogs note each title and answer for the user: a loose thing is only
 * looked at, anything else is confirmed. A release shows as one call of `change`, so both the path
 * taken and its effect are checked.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { Host } from '../../host/core/host';
import type { DialogOptions } from '../../kit/dialogs/dialog-options';
import type { ItemDocument } from '../../../model/item';
import { collect } from './items';

const change = vi.fn(async () => true);
beforeEach(() => change.mockClear());

// A step counts 150 and a thing has two by default, so 300 is still within reach and 301 is not.
// With `reach: 1` the limit is 150, and 200 is too far.
test.each<[what: string, thing: ItemDocument, distance: number, title: string, released: boolean]>([
  ['a loose thing, from afar', {}, 5000, 'Vaso', false],
  ['a fixed thing within reach', { static: true }, 300, 'EVENT_COMPONENT_10', false],
  ['a fixed thing out of reach', { static: true, owner: 'ana' }, 301, 'EVENT_COMPONENT_14: Vaso', false],
  ['a fixed thing of short reach', { static: true, reach: 1 }, 200, 'EVENT_COMPONENT_14: Vaso', false],
  ['one’s own fixed thing', { static: true, owner: 'ana' }, 1, 'EVENT_COMPONENT_10', true],
  [
    'somebody’s fixed thing in a room one runs',
    { static: true, owner: 'bia' },
    1,
    'EVENT_COMPONENT_10',
    true,
  ],
])('reaching for %s', async (what, thing, distance, title, released) => {
  // Only a look at what is loose: it stays where it is.
  const by = what.startsWith('a loose') ? 'close' : 'confirm';
  const titles: (string | undefined)[] = [];
  const host = {
    dialogs: {
      ask: async (asked: DialogOptions) => {
        titles.push(asked.title);
        return { by, confirmed: by === 'confirm', values: {} };
      },
      succeed: async () => undefined,
    },
    open: { close: vi.fn() },
    world: { send: vi.fn() },
    text: (key: string) => key,
    state: {
      instagramUser: { uid: what.endsWith('one runs') ? 'eva' : 'ana' },
      room: { id: '1' },
      grounds: { room: { admin: ['eva'] } },
      eventRecipes: [],
    },
    backend: { items: { change, adopt: (_place: unknown, item: ItemDocument) => item } },
  } as unknown as Host;
  // The spread comes last, so each row adds its own fields to the same named thing.
  await collect({ param: { obj: { name: 'Vaso', objectId: '5', ...thing }, distance } }, host);
  expect(titles).toEqual([title]);
  expect(change).toHaveBeenCalledTimes(released ? 1 : 0);
});
