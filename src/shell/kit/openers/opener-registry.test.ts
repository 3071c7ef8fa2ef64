/*
 * Runs the bare registry without Angular, on ids as plain strings: callers who come too early, and
 * who holds an id.
 */
import { expect, test, vi } from 'vitest';
import { OpenerRegistry } from './opener-registry';

test('a call waits for its component, and callers who came before it share one call', async () => {
  const openers = new OpenerRegistry();
  const reload = vi.fn();
  const early = [openers.call('npcReload'), openers.call('npcReload', { npc: 'rosa' })];
  await Promise.resolve();
  const end = openers.register('npcReload', reload);
  await Promise.all(early);
  expect(reload.mock.calls).toEqual([[{ npc: 'rosa' }]]);

  await openers.call('npcReload');
  expect(reload).toHaveBeenCalledTimes(2);

  end();
  expect(openers.has('npcReload')).toBe(false);
});

test('a second component for the same id is refused, and a new one may follow after the first has gone', () => {
  const openers = new OpenerRegistry();
  const end = openers.register('npcReload', () => 1);
  // The refusal is thrown before the entry changes, so `end` still finds its own function there
  // and can free the id.
  expect(() => openers.register('npcReload', () => 2)).toThrow('npcReload');
  end();
  openers.register('npcReload', () => 2);
  expect(openers.has('npcReload')).toBe(true);
});
