import { of, throwError } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { doSearch } from './street-search';

const body = (value: object) => of({ body: JSON.stringify(value) });

/** Somebody who types the text and presses the button; the answer is what the dialog says, if it refuses. */
async function search(backend: object) {
  const send = vi.fn();
  let refused: string | undefined;
  const ask = async ({ work }: { work(values: object): Promise<string | undefined> }) => {
    refused = await work({ search: 'Rua das Flores' });
    return { confirmed: !refused };
  };
  await doSearch({
    backend: { getMapSession: vi.fn(), ...backend },
    dialogs: { ask },
    state: { instagramUser: { uid: 'ana' } },
    text: (key: string) => key,
    world: { send },
  } as never);
  return refused ?? send.mock.calls[0];
}

const findPlace = async () => ({ lat: 1, lng: 2 });

test.each<[string, object, string]>([
  ['a street with views', { findPlace, getPanoIds: () => body({ panoIds: ['p1', 'p2'] }) }, 'p1'],
  ['a place without any', { findPlace, getPanoIds: () => body({}) }, 'STREET_NO_VIEW'],
  ['no such place', { findPlace: async () => undefined }, 'STREET_UNKNOWN'],
  ['no answer', { findPlace, getPanoIds: () => throwError(() => new Error('down')) }, 'STREET_FAULT'],
])('%s', async (_case, backend, expected) => {
  const goes = ['gotoPano', { params: { uid: 'ana', panoId: expected } }];
  expect(await search(backend)).toEqual(expected.startsWith('STREET') ? expected : goes);
});
