/*
 * Runs enterPlot and buyPlot against a made-up page that writes down, in one list and in order,
 * the titles asked, the addresses followed and the dialogs opened. The tests then compare that
 * list, or its last entry.
 */
import { expect, it } from 'vitest';
import { buyPlot, enterPlot } from './enter-plot';

type Page = Parameters<typeof enterPlot>[1];

/** A page whose user always agrees, and what it did. */
function pageOf(uid: string) {
  const done: string[] = [];
  const page = {
    backend: {
      rooms: { load: async (id: string) => ({ id }) },
      records: { read: async () => undefined, count: async () => 0 },
    },
    dialogs: { ask: async ({ title }: { title: string }) => (done.push(title), { confirmed: true }) },
    go: { link: (address: string) => done.push(address) },
    open: { open: async (id: string) => void done.push(id) },
    state: { instagramUser: { uid }, event: { id: '7' } },
    // Gives back the key itself, so the expectations name keys and hold in any language.
    text: (key: string) => key,
  } as unknown as Page;
  return { page, done };
}

const plot = { name: 'Casa', room: '9', owner: 'ana', price: 3 };

// Only the last step is compared, as the question for consent is noted before it. The owner gets
// into an unfinished plot; others end at the notice.
it.each([
  ['ana', true, '/gameevent/7?room=9&event=7'],
  ['-12', true, '/welcome?event=7&room=9'],
  ['ana', false, '/gameevent/7?room=9&event=7'],
  ['ben', false, 'MAP_BUILDING'],
  ['-12', false, 'MAP_BUILDING'],
])('%s comes to a plot that is open (%s): %s', async (uid, built, last) => {
  const { page, done } = pageOf(uid);
  await enterPlot({ ...plot, built }, page);
  expect(done.at(-1)).toBe(last);
});

// The whole list is compared here: a guest must be offered an account without being asked about
// the price first.
it('sells plots to people with an account alone', async () => {
  const [guest, ben] = [pageOf('-12'), pageOf('ben')];
  for (const { page } of [guest, ben]) await buyPlot({ ...plot, owner: '' } as never, page);
  expect(guest.done).toEqual(['MAP_GUEST', 'registerSocialModal']);
  expect(ben.done).toEqual(['PURCHASE_TERRAIN_MODAL_01', 'payTerrainModal']);
});
