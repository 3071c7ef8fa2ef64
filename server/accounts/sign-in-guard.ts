import { Attempts } from '../fairness/attempts';

const minute = 60_000;

/** So many tries for one name count for its machine: somebody who forgot a password locks nobody else out. */
const FROM_ONE = 3;

/** Tries of one machine that are still being checked, and who waits for what comes of them. */
interface UnderWay {
  tries: number;
  waiting: (() => void)[];
}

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
  private readonly underWay = new Map<string, UnderWay>();

  /**
   * What the check finds, which is nothing where somebody has guessed wrong; `wait` when there were too many tries. Each
   * counts before it is checked: many at once don't slip past.
   */
  async check<Found>(name: string, machine: string, find: () => Promise<Found>): Promise<Found | 'wait'> {
    const pair = `${name} ${machine}`;
    const strange = !this.known.has(pair);
    // A whole school may sign in at once: who is one too many waits until it is known whether the others were right.
    for (let there; strange && this.byMachine.tooMany(machine) && (there = this.underWay.get(machine));) {
      const { waiting } = there;
      await new Promise<void>((go) => waiting.push(go));
    }
    if (this.here.tooMany(pair)) return 'wait';
    if (strange && (this.byMachine.tooMany(machine) || this.byName.tooMany(name))) return 'wait';
    this.here.count(pair);
    if (strange && this.here.of(pair) <= FROM_ONE) this.byMachine.count(machine);
    if (strange) this.byName.count(name);
    const end = this.begin(machine);
    try {
      const found = await find();
      if (found) this.forgive(name, machine, strange);
      return found;
    } finally {
      end();
    }
  }

  private forgive(name: string, machine: string, strange: boolean): void {
    const pair = `${name} ${machine}`;
    if (strange) this.byMachine.forgive(machine, Math.min(this.here.of(pair), FROM_ONE));
    if (strange) this.byName.forgive(name);
    this.here.clear(pair);
    this.remember(name, machine);
  }

  private begin(machine: string): () => void {
    const there = this.underWay.get(machine) ?? { tries: 0, waiting: [] };
    this.underWay.set(machine, there);
    there.tries++;
    return () => {
      if (!--there.tries) this.underWay.delete(machine);
      for (const go of there.waiting.splice(0)) go();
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
