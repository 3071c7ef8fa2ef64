/*
 * Draws numbers for guests from a store in a temporary folder and checks that neither numbers nor
 * figures repeat too soon.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { guestFigure, GUESTS } from '../../src/model/figures';
import { openStore } from '../store';
import { GuestNumbers } from './guests';

test('guests who come after one another have different numbers and different figures', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'guests-'));
  const store = openStore(folder);
  const numbers = new GuestNumbers(store);
  const guests = Array.from({ length: GUESTS }, () => numbers.next());
  const [stays, ...left] = guests;
  // One guest stays while twice GUESTS others come. They go round the remaining GUESTS - 1
  // figures, which is `left.length`, and never get the one that is taken.
  const later = Array.from({ length: 2 * GUESTS }, () => numbers.next([stays!]));
  await store.close();
  rmSync(folder, { recursive: true });
  expect(new Set(guests).size).toBe(GUESTS);
  expect(new Set(guests.map((uid) => guestFigure(uid).model)).size).toBe(GUESTS);
  const figures = later.map((uid) => guestFigure(uid).model);
  expect(figures).not.toContain(guestFigure(stays!).model);
  expect(new Set(figures).size).toBe(left.length);
});
