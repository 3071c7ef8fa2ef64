/*
 * Runs hasRoom against a made-up ground with one wall, which stops only ways towards positive x.
 */
import { expect, test } from 'vitest';
import type { Client } from '../client/client';
import { hasRoom } from './open-floor';

test('what is put down stands on this side of a wall, and not within it', () => {
  const wall = 2;
  const ground = {
    under: () => ({ z: 0, space: 0 }),
    clear: ({ x }: { x: number }, way: { x: number }, far: number) =>
      way.x > 0 && x < wall ? Math.min(far, (wall - x) / way.x) : far,
  };
  const client = { ground, pose: { at: { x: 0, y: 0, z: 0 } } } as unknown as Client;
  const stands = (x: number) => hasRoom(client, { x, y: 0 }, 1);
  // At 1.8 the wall leaves 0.2 of the 0.5 needed; at 3 it already cuts off the user's way.
  expect([1, 1.8, 3].map(stands)).toEqual([true, false, false]);
});
