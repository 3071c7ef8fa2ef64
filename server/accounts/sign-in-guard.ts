import { Attempts } from './attempts';

const minute = 60_000;

/**
 * Slows down whoever guesses: one password after the other for an account, one password for many accounts, or one
 * account from many machines. A machine where the owner was let in before stays free of the last limit, so that
 * strangers cannot lock anybody out.
 */
export class SignInGuard {
  private readonly here = new Attempts(10, 5 * minute);
  private readonly byMachine = new Attempts(50, 5 * minute);
  private readonly byName = new Attempts(30, 15 * minute);
  private readonly known = new Set<string>();

  /** Nothing when there were too many tries. Counted before the slow check: many at once don't slip past. */
  begin(name: string, machine: string): { succeeded(): void } | undefined {
    const pair = `${name} ${machine}`;
    const strange = !this.known.has(pair);
    if (this.here.tooMany(pair) || this.byMachine.tooMany(machine)) return undefined;
    if (strange && this.byName.tooMany(name)) return undefined;
    this.here.count(pair);
    this.byMachine.count(machine);
    if (strange) this.byName.count(name);
    return {
      succeeded: () => {
        this.here.clear(pair);
        this.byMachine.forgive(machine);
        if (strange) this.byName.forgive(name);
        this.remember(pair);
      },
    };
  }

  private remember(pair: string): void {
    this.known.delete(pair);
    this.known.add(pair);
    if (this.known.size > 100_000) this.known.delete(this.known.values().next().value!);
  }
}
