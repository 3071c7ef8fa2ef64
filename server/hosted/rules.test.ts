/*
 * Plays the shared access cases against a small world on the emulator, which is set up once for
 * the whole file.
 */
import { beforeAll, expect, test } from 'vitest';
import { differences, mayRead, type Played } from '../rules/cases';
import { smallWorldOnEmulator } from './testing/small-world';

let store: Played;
beforeAll(async () => void (store = await smallWorldOnEmulator()));

test('the hosted store lets everybody do what they may, and nothing else', async () => {
  expect(await differences(store)).toEqual([]);
});

test.each([
  ['loveOnEvent/7/users-rest', 'eva'],
  ['roomObjects/1/itens-rest', 'rita'],
  ['company-workers/ACME/workers-rest', 'carla'],
])('%s is listed for who runs the place', async (place, who) => {
  // Ana is the counterexample in each case: the person named may list the place, she may not.
  expect(await Promise.all([who, 'ana'].map((one) => mayRead(store, one, place)))).toEqual([true, false]);
});
