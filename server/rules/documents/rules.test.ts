/*
 * Runs the shared cases against a freshly started small world and passes only if `differences`
 * comes back with an empty list.
 */
import { expect, test } from 'vitest';
import { differences } from '../cases';
import { smallWorld } from '../testing';

test('our own store lets everybody do what they may, and nothing else', async () => {
  const { port, restore, close } = await smallWorld();
  const address = `http://127.0.0.1:${port}`;
  expect(await differences({ address, project: 'demo', tokenOf: (uid) => uid, restore })).toEqual([]);
  await close();
});
