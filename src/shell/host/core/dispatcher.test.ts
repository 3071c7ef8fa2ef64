import { expect, test, vi } from 'vitest';
import type { Host } from './host';
import { once } from './dispatcher';

test('a thing that is pressed twice asks once, while others may ask, and asks again after its answer', async () => {
  const answers: (() => void)[] = [];
  const ask = vi.fn((_message: { id?: string }) => new Promise<void>((resolve) => answers.push(resolve)));
  const press = once(ask);
  const host = {} as Host;
  const first = press({ id: 'door' }, host);
  await press({ id: 'door' }, host);
  const other = press({ id: 'gate' }, host);
  answers.forEach((answer) => answer());
  await Promise.all([first, other]);
  void press({ id: 'door' }, host);
  expect(ask.mock.calls.map(([{ id }]) => id)).toEqual(['door', 'gate', 'door']);
});
