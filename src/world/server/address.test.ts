/*
 * Checks which server address a room's gamepath leads to, and which hosts count as the platform's
 * own.
 */
import { expect, test } from 'vitest';
import { gameServerOf, isOurs } from './address';

const config = { gameServer: 'wss://world.example/rooms', productionHosts: ['world.example'] };

// A lone slash is stripped to nothing and gives the configured address unchanged, while '/two' is
// joined to it with a single slash.
test.each<[what: string, gamepath: string | undefined, production: boolean, server: string]>([
  ['the platform’s own', '/', true, 'wss://world.example/rooms'],
  ['none', undefined, true, 'wss://world.example/rooms'],
  ['a path', '/two', true, 'wss://world.example/rooms/two'],
  ['another machine', 'wss://two.world.example/', true, 'wss://two.world.example/'],
  [
    'another machine, while somebody develops',
    'wss://two.world.example/',
    false,
    'wss://world.example/rooms',
  ],
])('a room names %s', (_what, gamepath, production, server) => {
  expect(gameServerOf({ production, config: config as never }, { gamepath })).toBe(server);
});

test('only the platform’s own servers are told who somebody is', () => {
  // The first equals the game server's host and the second ends in '.world.example'. The third has
  // that name only in front, and the fourth lacks the dot before it.
  const asked = ['world.example', 'two.world.example', 'world.example.thief.example', 'notworld.example'];
  expect(asked.filter((host) => isOurs(host, config))).toEqual(['world.example', 'two.world.example']);
});
