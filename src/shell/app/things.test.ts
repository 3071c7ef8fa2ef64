/*
 * Runs the handlers for clicks on things, containers, links, other rooms and embeds against a
 * made-up host, and looks at which questions were asked and which calls went out. The host's ask
 * notes the title in titles and answers with whatever by holds, so a test picks the user's button
 * by setting by before it calls a handler. Since text gives the key back, the expected titles show
 * text keys in place of sentences. beforeEach builds the host anew, so what a test changes in its
 * state ends with it.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { KEY_RECIPE } from '../../model/platform';
import type { ItemDocument } from '../../model/item';
import type { DialogAnswer, DialogOptions } from '../kit/dialogs/dialog-options';
import type { Host } from '../host/core/host';
import { openContainer } from '../bag/world';
import { collect } from '../editing/things/items';
import { openLink } from '../host/handlers/links';
import { closeEmbed } from '../media/world';
import { goElsewhere } from '../host/handlers/other-rooms';

let titles: (string | undefined)[];
/**
 * Lets a dialog that is being held open go on; only the test of links sets it.
 */
let answer: () => void;
let by: DialogAnswer['by'];
let host: Host;
const opened = vi.fn();
const change = vi.fn(async () => true);
const list = vi.fn(async () => [{ name: 'Livro' }]);
const patch = vi.fn();
const link = vi.fn();
const openExternalLink = vi.fn();
const roomChange = vi.fn(async (room: object, fields: object) => void Object.assign(room, fields));
/**
 * Loading hands out a copy of this, so unlocking writes into the copy and the next load is locked
 * again.
 */
const room = { id: '7', key: 'gold', locked: true };

beforeEach(() => {
  // This forgets the calls but keeps the implementations, so change still says true in the next
  // test.
  vi.clearAllMocks();
  titles = [];
  by = 'confirm';
  host = {
    dialogs: {
      ask: async ({ title }: DialogOptions) => {
        titles.push(title);
        return { by, confirmed: by === 'confirm', values: {} };
      },
      succeed: async () => undefined,
    },
    open: { knows: () => true, open: opened, close: vi.fn() },
    world: { send: vi.fn() },
    go: { link, room: vi.fn() },
    presence: { patch },
    text: (key: string) => key,
    state: {
      instagramUser: { uid: 'ana' },
      room: { id: '1' },
      grounds: { room: { admin: ['eva'] } },
      activeItens: {},
      eventRecipes: [],
      clicking: false,
    },
    backend: {
      items: { change, list, adopt: (_place: unknown, item: ItemDocument) => item },
      rooms: { load: async () => ({ ...room }), change: roomChange },
      openExternalLink,
    },
  } as unknown as Host;
});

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
  // Only a look: it stays where it is.
  if (what.startsWith('a loose')) by = 'close';
  // eva is in the room's admin list and the thing is bia's, so it is running the room that
  // releases it here.
  if (what.endsWith('one runs')) host.state.instagramUser!.uid = 'eva';
  await collect({ param: { obj: { name: 'Vaso', objectId: '5', ...thing }, distance } }, host);
  expect(titles).toEqual([title]);
  expect(change).toHaveBeenCalledTimes(released ? 1 : 0);
});

test.each([
  ['near', 'ana', 300, undefined, ['containerModal']],
  ['far', 'ana', 301, 'EVENT_COMPONENT_14', []],
  ['as a guest', '-12', 1, 'EVENT_COMPONENT_16', ['registerSocialModal']],
])('opening a container %s', async (_how, uid, distance, title, screens) => {
  // With -12 somebody is a guest, who is sent to register even at distance 1.
  host.state.instagramUser!.uid = uid;
  await openContainer({ param: { isDB: true }, id: 'box', distance }, host);
  expect(titles).toEqual(title ? [title] : []);
  expect(opened.mock.calls.map(([id]) => id as string)).toEqual(screens);
});

test('whoever clicks links twice is asked once, and what is no page is never offered', async () => {
  const { ask } = host.dialogs;
  host.dialogs.ask = async (options) => {
    await new Promise<void>((resolve) => (answer = resolve));
    return ask(options);
  };
  const first = openLink({ param: { link: '/a' } }, host);
  // The first question is still open here. Were a second one asked, this await would never end,
  // because answer is called only afterwards.
  await openLink({ param: { link: '/b' } }, host);
  answer();
  await first;
  // Nobody answers this time either, so a question about this address would hang the test.
  await openLink({ param: { link: 'javascript:alert(1)' } }, host);
  expect(openExternalLink.mock.calls).toEqual([['/a', true]]);
  expect(host.state.clicking).toBe(false);
});

test('only the holder of a room’s key unlocks it from outside, and stays there', async () => {
  by = 'second';
  await goElsewhere({ param: { room: '7', link: '/x', name: 'Ateliê' } }, host);
  expect([titles, roomChange.mock.calls.length]).toEqual([['Ateliê trancada'], 0]);
  // The key in the bag carries the same room id, 7, as the request.
  host.state.userEventContainer = [{ recipeId: KEY_RECIPE, param: { room: '7' } }] as never;
  await goElsewhere({ param: { room: '7', link: '/x', name: 'Ateliê' } }, host);
  expect(roomChange).toHaveBeenCalledWith(expect.anything(), { locked: false });
  expect(link).not.toHaveBeenCalled();
});

test('a thing with sound and a page plays its sound, and is told to the others once', () => {
  const near = { activate: true, objectId: 'tv', param: { audio: '/a.mp3', embed: '/e' } };
  closeEmbed(near, host);
  // The second call brings the same thing in the same state, and the single patch expected below
  // shows that it isn't told again.
  closeEmbed(near, host);
  expect(host.state.stream).toBe('/a.mp3');
  expect(patch.mock.calls).toEqual([[{ it: { tv: true } }]]);
});
