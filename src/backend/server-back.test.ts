/*
 * Asks for two pages while the server is away and checks that only the second is opened once it is
 * back.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { leaveFor } from './server-back';

afterEach(() => vi.unstubAllGlobals());

test('whoever is led elsewhere while the server is away goes there as soon as it is back: where they wanted to go last', async () => {
  const here = 'https://praca.example/game';
  const assign = vi.fn();
  vi.stubGlobal('location', { href: here, origin: 'https://praca.example', assign });
  let back = () => {};
  const away = new Promise<void>((come) => (back = come));
  // Both calls take their turn before either waits, so the first resumes with 1 against 2 and goes
  // nowhere.
  const ways = ['/room/1', '/room/2'].map((address) => leaveFor(address, 'assign', () => away));
  await Promise.resolve();
  expect(assign).not.toHaveBeenCalled();
  back();
  await Promise.all(ways);
  expect(assign.mock.calls).toEqual([['/room/2']]);
});
