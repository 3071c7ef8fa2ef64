/*
 * Checks what the public functions answer without a signed-in user: the list of coming events with
 * its order, wording and local times, and the site of a company.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Fields } from '../contracts';
import { openTown, type Town } from './testing';

const DAY = 86_400_000;
/**
 * Lasts one day from the given offset. Hoje at -0.5 began twelve hours ago and still runs for
 * twelve, while Ontem at -2 ended a day ago.
 */
const event = (name: string, days: number, more: Fields = {}): [string, Fields] => [
  `eventOnApp/${name}`,
  {
    id: name,
    name,
    start: Date.now() + days * DAY,
    end: Date.now() + (days + 1) * DAY,
    background: `/${name}.avif`,
    ...more,
  },
];

let town: Town;
beforeAll(async () => {
  town = await openTown(
    [],
    new Map<string, Fields>([
      event('Feira', 9, { wording: [{ pt: 'Feira', en: 'Fair' }] }),
      event('Hoje', -0.5),
      event('Ontem', -2),
      event('Parte', 3, { father: 'Feira' }),
      event('Nua', 3, { background: '' }),
      ['company-landing/ana/websites/praca', { room: '1' }],
    ]),
  );
});
afterAll(() => town.close());

test('public pages announce what is still to come, the next first, in their language', async () => {
  const { body } = await town.ask('/functions/main/getEvents');
  // Parte is missing because it belongs to Feira, and Feira appears under its English wording.
  expect((body as { name: string }[]).map(({ name }) => name)).toEqual(['Hoje', 'Fair']);
});

test('what is announced takes place at the reader’s hour', async () => {
  const hours = ['America/Sao_Paulo', 'Asia/Tokyo', 'Moon/Base'].map(async (zone) => {
    const { body } = await town.ask(`/functions/main/getEvents?${new URLSearchParams({ zone })}`);
    return Number(/(\d+):/.exec((body as { date: string }[])[0]!.date)![1]);
  });
  const [here, there, nowhere] = await Promise.all(hours);
  // Tokyo is twelve hours ahead of São Paulo. Adding 24 keeps the difference positive past
  // midnight: 20 and 8 give 12, not -12. An unknown zone must still get a valid hour.
  expect((there! - here! + 24) % 24).toBe(12);
  expect(nowhere).toBeLessThan(24);
});

test('a company’s site is read by anybody, and one that is not there is missed', async () => {
  const ask = (query: string) => town.ask(`/functions/main/getCompanySite?${query}`);
  expect(await ask('company=ana&site=praca')).toMatchObject({ status: 200, body: { room: '1' } });
  expect((await ask('company=ana')).status).toBe(404);
});
