/*
 * Checks that an open day seeded three days ago is moved to today with its talks, and that the
 * talks of a new seed lead to the show. The first test gives keepOpenDay a small store over a map,
 * with just the three calls it makes.
 */
import { expect, it, vi } from 'vitest';
import type { Documents, Fields } from '../contracts';
import { SHOW } from '../standins/live';
import { keepOpenDay } from './open-day';
import { createSeed } from '.';

it('is always today, with its talks', async () => {
  const documents = new Map(
    [...createSeed(Date.now() - 3 * 24 * 3_600_000).documents].filter(([path]) =>
      path.includes('dia-aberto'),
    ),
  );
  const store = {
    get: async (path: string) => documents.get(path),
    query: async () =>
      new Map(
        [...documents].flatMap(([path, record]) => (record['father'] ? [[path.split('/')[1]!, record]] : [])),
      ),
    update: async (path: string, fields: Fields) =>
      void documents.set(path, { ...documents.get(path), ...fields }),
  } as unknown as Documents;
  keepOpenDay(store);
  const now = Date.now();
  const isOn = ({ start, end }: Fields) => Number(start) <= now && now < Number(end);
  // keepOpenDay returns before its writes are done, so this has to wait. The day itself is updated
  // after its talks, so once it is on, they have moved too.
  await vi.waitFor(() => expect(isOn(documents.get('eventOnApp/dia-aberto')!)).toBe(true));
  expect([...documents.values()].filter((record) => record['father'] && isOn(record))).toHaveLength(1);
});

it('has something to watch at any hour', () => {
  const { documents } = createSeed(Date.now());
  const talks = [...documents.values()].filter((record) => record['father'] === 'dia-aberto');
  const films = talks.map(
    ({ rooms }) => documents.get(`rooms/${(rooms as { id: string }[])[0]!.id}`)!['video'],
  );
  expect(new Set(films)).toEqual(new Set([SHOW]));
});
