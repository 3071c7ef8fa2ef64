/*
 * Pays by card through a stubbed `fetch` that plays the settings, the token provider and the
 * purchase, whose first answer gets lost.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { chargeCard } from './cards';

afterEach(() => vi.unstubAllGlobals());

test('a charge whose answer is lost is asked for again by itself as the same one, without the card', async () => {
  const asked: string[] = [];
  vi.stubGlobal('fetch', async (address: string, { body = '' }: { body?: string } = {}) => {
    if (address.endsWith('/tokens')) return Response.json({ token: 'card_1' });
    if (!address.includes('buyZintels'))
      return Response.json({ main: {}, functions: { main: '', wallet: '' } });
    // Noted before the fault, as a server may have acted on a request whose answer never came.
    asked.push(body);
    if (asked.length === 1) throw new TypeError('The network is gone.');
    return Response.json({ result: { id: 'paid' } });
  });
  const card = {
    holder: 'Ana',
    number: '4111.1111.1111.1111',
    expiration: '12/2031',
    cvv: '123',
    brand: 'VISA',
  };
  const order = { quantity: 10, kind: 'user', id: 'ana', request: '1' } as const;
  expect(await chargeCard({ cardTokens: '/tokens' }, card, order)).toEqual({ id: 'paid' });
  expect(asked).toHaveLength(2);
  expect(asked[1]).toBe(asked[0]);
  // Found in the number with its dots or without, so neither form can slip through.
  expect(asked[0]).not.toContain('4111');
});
