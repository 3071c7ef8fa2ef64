/*
 * Tries SignInGuard from both sides: guessing has to be slowed, and a crowd at one address still
 * has to get in. No password is compared: wrong finds nothing, and right finds 'ana' whoever asks.
 * The helper morning lets 400 pupils sign in together and returns how many were kept out, which
 * has to be 0 even after somebody has guessed there.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, expect, test, vi } from 'vitest';
import { openStore } from '../store';
import { KnownPlaces } from './known-places';
import { SignInGuard } from './sign-in-guard';

const MINUTE = 60_000;
const wrong = async () => undefined;
const right = async () => 'ana';

afterEach(() => vi.useRealTimers());

// Each row fills just one limit: 10 tries for a name at a machine, 50 for a machine, 30 for a
// name. In the second, 'ana' has not tried yet and waits for what others did.
test.each([
  ['for one name at one machine', 5, (n: number) => ['ana', 'here', n] as const, 10],
  ['for all names at one machine', 5, (n: number) => [`somebody ${n}`, 'here', n] as const, 50],
  ['for one name from all machines', 15, (n: number) => ['ana', `machine ${n}`, n] as const, 30],
])(
  'whoever guesses has to wait, and no longer than that, however often they knock: %s',
  async (_, minutes, at, tries) => {
    vi.useFakeTimers({ toFake: ['Date'], now: 0 });
    const guard = new SignInGuard();
    for (let n = 0; n < tries; n++) {
      const [name, machine] = at(n);
      expect(await guard.check(name, machine, wrong)).toBeUndefined();
    }
    for (let minute = 0; minute < minutes; minute++) {
      vi.setSystemTime(minute * MINUTE);
      // A refused try returns before it is counted, so knocking every minute does not prolong the
      // wait.
      expect(await guard.check('ana', 'here', right)).toBe('wait');
    }
    vi.setSystemTime(minutes * MINUTE);
    expect(await guard.check('ana', 'here', right)).toBe('ana');
  },
);

/** Each comes with their own tries: wrong ones, and the right one at the end unless they have forgotten it. */
async function morning(guard: SignInGuard, browserOf?: (pupil: string) => string): Promise<number> {
  const soon = () => new Promise((done) => setTimeout(done));
  const come = async (n: number) => {
    for (let turn = 0; turn < (n * 7) % 60; turn++) await soon();
    const name = `pupil ${n}`;
    // Pupils 0 to 16 are wrong 12 times, 17 to 92 are right at the second try, the other 307 at
    // once.
    const tries = n < 17 ? Array.from({ length: 12 }, () => wrong) : n < 93 ? [wrong, right] : [right];
    let last;
    for (const find of tries) {
      await soon();
      last = await guard.check(name, 'school', () => soon().then(find), browserOf?.(name));
    }
    return n >= 17 && last !== 'ana';
  };
  return (await Promise.all(Array.from({ length: 400 }, (_, n) => come(n)))).filter(Boolean).length;
}

test('a school of 400 signs in at once from one address, and those who forgot their password keep nobody out', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'school-'));
  // The server of today, and the one after an update.
  for (const atHome of [0, 383]) {
    const store = openStore(folder);
    const places = new KnownPlaces(store);
    // The 383 who got in during the first round are read back from the folder in the second, whose
    // guard has counted no tries yet.
    expect(places.peopleAt('school')).toBe(atHome);
    expect(await morning(new SignInGuard(places))).toBe(0);
    await store.close();
  }
  rmSync(folder, { recursive: true });
});

test('somebody at that school who tries 25 passwords on each of 400 accounts gets nowhere, and keeps nobody out', async () => {
  const guard = new SignInGuard();
  await morning(guard);
  let checked = 0;
  for (let password = 0; password < 25; password++)
    for (let n = 0; n < 400; n++) await guard.check(`pupil ${n}`, 'school', async () => void checked++);
  // Guessing begins at 50 + 95 tries here, and leaves two to each of the 383 at home: about 766 of
  // 10,000 are checked.
  expect(checked).toBeLessThan(1000);
  expect(await morning(guard, (name) => `the browser of ${name}`)).toBe(0);
});
