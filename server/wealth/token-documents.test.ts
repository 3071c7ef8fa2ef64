/*
 * Sets up one town with three deeds whose documents lie at differently formed addresses, then asks
 * for these as a visitor would. The tests only read, so they share the town.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { platform as known } from '../../src/model/platform';
import { openTown, type Town } from '../functions/testing';
import { documentOf } from './token-documents';

const token = known.terrainToken;
let town: Town;
beforeAll(async () => {
  town = await openTown(['ana']);
  const deed = { holder: 'user_ana', image: '/hill.png', description: '', attributes: [] };
  await town.documents.set('nfts/1', {
    ...deed,
    mint: '1',
    name: 'Hill',
    uri: documentOf(token, 'the hill'),
  });
  // Kept with the origin in front, as the handler looks for both forms: the short path and the
  // full address. The token must have at least 32 characters for the older form to match.
  const older = `${town.origin}/${token}/mill.json`;
  await town.documents.set('nfts/2', { ...deed, mint: '2', name: 'Mill', uri: older });
  await town.documents.set('nfts/3', { ...deed, mint: '3', name: 'Cup', uri: documentOf('cups', 'cup') });
  // Filed under the id in the address, `cup`, and not under mint 3. Such a record is sent in place
  // of the one built from the deed.
  await town.realtime.set('nfts/cup', { name: 'Cup', properties: { maxSupply: 1 } });
});
afterAll(() => town.close());

test.each([
  ['a deed', encodeURI(documentOf(token, 'the hill')), { name: 'Hill', files: [{ uri: '/hill.png' }] }],
  ['an older one right below the site', `/${token}/mill.json`, { name: 'Mill' }],
  [
    'a thing whose maker has described it',
    '/nfts/cups/cup.json',
    { name: 'Cup', properties: { maxSupply: 1 } },
  ],
])('the address behind a token tells anybody what it is: %s', async (_what, address, expected) => {
  expect(await town.ask(address)).toMatchObject({ status: 200, body: expected });
});

// The address has the right form, so the handler takes the request, and the 404 comes from its
// search for a deed.
test('a token that nobody has answers nothing', async () => {
  expect((await town.ask(documentOf(token, 'lake'))).status).toBe(404);
});
