/*
 * Plays a party wheel over HTTP against a running service with `documentRules`, to see which
 * writes the roulette rules take. One service serves all tests, but each test gets its own wheel,
 * with ana first in the row and beto second. Within a test the calls build on each other: a write
 * that is taken settles whose turn is next and which turn number it must carry.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { startService } from '../../documents/testing/service';
import { documentRules } from '.';

const root = 'projects/demo/databases/(default)/documents';
let service: Awaited<ReturnType<typeof startService>>;
let wheel: string;
let wheels = 0;

beforeAll(async () => {
  service = await startService(documentRules);
});
afterAll(() => service.close());

type Plain = Record<string, string | number>;
const value = (one: string | number) =>
  typeof one === 'number' ? { integerValue: String(one) } : { stringValue: one };
const at = (path: string) => `${root}/roleta/${wheel}/${path}`;
/**
 * Without a mask the write replaces the whole document; with one it touches only the fields named.
 */
const put = (path: string, fields: Plain, mask?: string[]) => ({
  update: {
    name: at(path),
    fields: Object.fromEntries(Object.entries(fields).map(([name, one]) => [name, value(one)])),
  },
  ...(mask && { updateMask: { fieldPaths: mask } }),
});

/** Whether the store takes the writes from somebody. */
async function takes(uid: string, ...writes: object[]): Promise<boolean> {
  const answer = await fetch(`http://127.0.0.1:${service.port}/v1/${root}:commit`, {
    method: 'POST',
    headers: { Authorization: `Bearer ${uid}` },
    body: JSON.stringify({ writes }),
  });
  return answer.ok;
}

const joins = (uid: string, as = uid, data = Date.now()) =>
  takes(uid, put(`jogadores/${as}`, { uid: as, name: as, data }));
const turns = (uid: string, turn: number, next: number, option = 3) =>
  takes(
    uid,
    put('resultado/result', { id: wheel, result: option, jogadorDaVez: next, turn, began: Date.now() }),
  );
const reset = (to: number) => put('resultado/result', { jogadorDaVez: to }, ['jogadorDaVez']);

beforeEach(async () => {
  wheel = `w${++wheels}`;
  // Read once, so that beto surely stands one millisecond behind ana.
  const now = Date.now();
  await joins('ana', 'ana', now);
  await joins('beto', 'beto', now + 1);
});

test('everybody turns when it is their turn, and nobody for another', async () => {
  expect(await turns('beto', 1, 0)).toBe(false);
  expect(await turns('carla', 1, 1)).toBe(false);
  expect(await turns('ana', 1, 0)).toBe(false);
  expect(await turns('ana', 1, 1, 12)).toBe(false);
  expect(await turns('ana', 1, 1)).toBe(true);
  expect(await turns('ana', 2, 0)).toBe(false);
  expect(await turns('beto', 2, 0)).toBe(true);
});

test('nobody joins for another, before those who are there, or twice', async () => {
  expect(await joins('carla', 'dora')).toBe(false);
  // A time of 1 is more than a minute off the clock, and would put carla before ana.
  expect(await joins('carla', 'carla', 1)).toBe(false);
  expect(await joins('ana')).toBe(false);
  expect(await joins('carla')).toBe(true);
});

test('who leaves gives the turn back to the first; who only watches changes nothing', async () => {
  await turns('ana', 1, 1);
  expect(await takes('carla', reset(-1))).toBe(false);
  expect(await takes('carla', { delete: at('jogadores/ana') })).toBe(false);
  // Nobody has left yet, and as beto's own turn it fails too: the masked write leaves `turn` at 1,
  // where 2 is due.
  expect(await takes('beto', reset(0))).toBe(false);
  // Taken because `plays` looks beto up as things stood before this commit.
  expect(await takes('beto', reset(-1), { delete: at('jogadores/beto') })).toBe(true);
  expect(await takes('carla', reset(0))).toBe(true);
  expect(await turns('ana', 2, 0)).toBe(true);
});
