/*
 * Plays many views of one card against a small running world and checks that the counter stays
 * behind.
 */
import { expect, test } from 'vitest';
import { root } from '../../documents/question';
import { smallWorld } from '../testing';

test('nobody drives up alone how often a card was seen', async () => {
  const { api, port, close } = await smallWorld();
  const views = async () => Number((await api.get('social-rooms/1'))?.['views']);
  const look = async (uid: string) => {
    const fields = { views: { integerValue: String((await views()) + 1) } };
    const update = { name: `${root}/social-rooms/1`, fields };
    const answer = await fetch(`http://127.0.0.1:${port}/v1/${root}:commit`, {
      method: 'POST',
      headers: { Authorization: `Bearer ${uid}` },
      body: JSON.stringify({ writes: [{ update, updateMask: { fieldPaths: ['views'] } }] }),
    });
    return answer.ok;
  };
  const before = await views();
  // One after another: looks sent together could read the same count and write the same number,
  // which would keep it low without any limit.
  for (let time = 0; time < 200; time++) await look('-5');
  expect(await views()).toBeLessThan(before + 100);
  expect(await look('kai')).toBe(true);
  await close();
});
