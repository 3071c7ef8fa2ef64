/*
 * Under a faked clock, one walker is stepped through several walks, then compared with another
 * created later.
 */
import { expect, test, vi } from 'vitest';
import type { Client } from '../client/client';
import { openGround } from '../client/ground';
import { Stroll } from './stroll';

test('two pages see somebody walk the same way, never further from home than allowed', () => {
  vi.useFakeTimers({ now: 1_700_000_000_000 });
  const home = { x: 5, y: -3, z: 0 };
  const make = () => new Stroll({ ground: openGround } as Client, 'zeze', home, 4);
  const early = make();
  const places = new Set<string>();
  // 203 seconds: ten whole walks of 20 seconds, then 3 seconds into the next.
  for (let step = 0; step < 2030; step += 1) {
    vi.advanceTimersByTime(100);
    early.step(0.1);
    expect(Math.hypot(early.at.x - home.x, early.at.y - home.y)).toBeLessThanOrEqual(4.001);
    places.add(`${early.at.x.toFixed(1)} ${early.at.y.toFixed(1)}`);
  }
  expect(places.size).toBeGreaterThan(20);
  // One comes in the middle of a walk.
  const late = make();
  // The early one also steps at the instant a walk begins, so it may be 0.11 metres ahead.
  expect(Math.hypot(early.at.x - late.at.x, early.at.y - late.at.y)).toBeLessThan(0.2);
  vi.useRealTimers();
});
