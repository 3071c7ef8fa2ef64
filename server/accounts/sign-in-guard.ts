import { Attempts } from './attempts';

const minute = 60_000;

/** So many tries for one name count for its machine: somebody who forgot a password locks nobody else out. */
const FROM_ONE = 3;

/**
 * Slows down whoever guesses: one password after the other for an account, one password for many accounts, or one
 * account from many machines. Who was let in before at the same machine is free of the last two limits, so that neither
 * strangers nor somebody in the same office can lock them out. Tickets and doors are guarded alike.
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
    if (this.here.tooMany(pair)) return undefined;
    if (strange && (this.byMachine.tooMany(machine) || this.byName.tooMany(name))) return undefined;
    this.here.count(pair);
    if (strange && this.here.of(pair) <= FROM_ONE) this.byMachine.count(machine);
    if (strange) this.byName.count(name);
    return {
      succeeded: () => {
        if (strange) this.byMachine.forgive(machine, Math.min(this.here.of(pair), FROM_ONE));
        if (strange) this.byName.forgive(name);
        this.here.clear(pair);
        this.remember(name, machine);
      },
    };
  }

  knows(name: string, machine: string): boolean {
    return this.known.has(`${name} ${machine}`);
  }

  /** Somebody is at home at this machine. */
  remember(name: string, machine: string): void {
    const pair = `${name} ${machine}`;
    this.known.delete(pair);
    this.known.add(pair);
    if (this.known.size > 100_000) this.known.delete(this.known.values().next().value!);
  }
}
