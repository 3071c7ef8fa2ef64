import { afterEach, expect, test, vi } from 'vitest';
import { SignInGuard } from './sign-in-guard';

const MINUTE = 60_000;
const wrong = async () => undefined;
const right = async () => 'ana';

afterEach(() => vi.useRealTimers());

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
      expect(await guard.check('ana', 'here', right)).toBe('wait');
    }
    vi.setSystemTime(minutes * MINUTE);
    expect(await guard.check('ana', 'here', right)).toBe('ana');
  },
);
