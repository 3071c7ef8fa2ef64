/*
 * Catches the handlers that takeServerCommands defines in a map, so that a command can be told
 * without a connection, and then reads the names kept in People.
 */
import { expect, test } from 'vitest';
import type { Client } from '../client/client';
import { People } from '../client/people';
import { takeServerCommands } from './commands';

test('a guest’s dance changes no name, and somebody’s new name reaches everybody', () => {
  const people = new People();
  const handlers = new Map<string, (payload: unknown) => void>();
  const network = {
    define: (name: string, handler: (payload: unknown) => void) => handlers.set(name, handler),
  };
  takeServerCommands({ people } as unknown as Client, { id: 'plaza' }, network as never);
  const tell = handlers.get('updateUserStatus')!;
  // Both have to be met first, since updateUserStatus passes over a uid that isn't known yet.
  people.meet({ uid: '-1798000001234', full_name: 'Visitante 1234' });
  people.meet({ uid: 'ana', full_name: 'Ana' });
  // This name is only the server's label for a guest, so the one given above must stay.
  tell({ uid: '-1798000001234', full_name: 'Usuario Deslogado-1798000001234', action: 'laughclosed' });
  tell({ uid: 'ana', full_name: 'Ana Lima' });
  expect([...people.all].map(({ record }) => record.full_name)).toEqual(['Visitante 1234', 'Ana Lima']);
});
