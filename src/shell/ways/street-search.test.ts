/*
 * Runs doSearch against a stubbed fetch and a small host. Each row of the table supplies the
 * service's answers and expects either the key with which the dialog refuses or the message that
 * takes the user to a view.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { doSearch } from './street-search';

/** The settings, and a service for street views that answers so. */
const serve = (answers: Record<string, object>) =>
  vi.stubGlobal('fetch', async (address: string) => {
    if (address === '/config.json')
      return Response.json({ mapTiles: { address: 'https://streets.example', key: 'k' } });
    // The path /v1/streetview/panoIds is looked up as streetview/panoIds; a path that the row
    // leaves out gets a 503.
    const answer = answers[new URL(address).pathname.replace('/v1/', '')];
    return answer ? Response.json(answer) : new Response('', { status: 503 });
  });

afterEach(() => vi.unstubAllGlobals());

/** Somebody who types the text and presses the button; the answer is what the dialog says, if it refuses. */
async function search() {
  const send = vi.fn();
  let refused: string | undefined;
  const ask = async ({ work }: { work(values: object): Promise<string | undefined> }) => {
    refused = await work({ search: 'Rua das Flores' });
    return { confirmed: !refused };
  };
  await doSearch({
    dialogs: { ask },
    state: { instagramUser: { uid: 'ana' } },
    // Texts come back as their keys, so a refusal can be compared without any language.
    text: (key: string) => key,
    world: { send },
  } as never);
  return refused ?? send.mock.calls[0];
}

const geocode = { results: [{ location: { lat: 1, lng: 2 } }] };

test.each<[string, Record<string, object>, string]>([
  ['a street with views', { geocode, 'streetview/panoIds': { panoIds: ['p1', 'p2'] } }, 'p1'],
  ['a place without any', { geocode, 'streetview/panoIds': {} }, 'STREET_NO_VIEW'],
  ['no such place', { geocode: {} }, 'STREET_UNKNOWN'],
  ['no answer', { geocode }, 'STREET_FAULT'],
])('%s', async (_case, answers, expected) => {
  serve(answers);
  const goes = ['gotoPano', { params: { uid: 'ana', panoId: expected } }];
  // 'p1' doesn't begin with STREET, so it is expected as the id in gotoPano, and 'p2' goes unused.
  expect(await search()).toEqual(expected.startsWith('STREET') ? expected : goes);
});
