import { Attempts } from '../fairness/attempts';
import { KnownPlaces } from './known-places';

const minute = 60_000;

/** So many tries for one name count for its machine: somebody who forgot a password locks nobody else out. */
const FROM_ONE = 3;
/** Wrong tries of a machine, within five minutes, after which it is guessing; and a share more for each who is at home there. */
const GUESSING = 50;
const FOR_EACH = 1 / 4;
/** What is left to each who is at home where somebody guesses. */
const MEANWHILE = 2;

/** Tries of one machine that are still being checked, and who waits for what comes of them. */
interface UnderWay {
  tries: number;
  waiting: (() => void)[];
}

/**
 * Slows down whoever guesses: one password after the other for an account, one password for many accounts, or one
 * account from many machines. Who comes from a browser of their own is free of what others do; who was let in before at
 * the same address, nearly so. Tickets and doors are guarded alike.
 */
export class SignInGuard {
  private readonly here = new Attempts(10, 5 * minute);
  private readonly byMachine = new Attempts(GUESSING, 5 * minute);
  private readonly byName = new Attempts(30, 15 * minute);
  private readonly underWay = new Map<string, UnderWay>();

  constructor(private readonly places = new KnownPlaces()) {}

  /**
   * What the check finds, which is nothing where somebody has guessed wrong; `wait` when there were too many tries. Each
   * counts before it is checked: many at once don't slip past. `browser` is what somebody's own browser shows of them.
   */
  async check<Found>(
    name: string,
    machine: string,
    find: () => Promise<Found>,
    browser?: string,
  ): Promise<Found | 'wait'> {
    const from = `${name} ${browser ?? machine}`;
    const isKnown = browser !== undefined || this.places.has(name, machine);
    // A whole school may sign in at once: who is one too many waits until it is known whether the others were right.
    for (let there; !isKnown && this.isGuessing(machine) && (there = this.underWay.get(machine));) {
      const { waiting } = there;
      await new Promise<void>((go) => waiting.push(go));
    }
    if (this.here.tooMany(from)) return 'wait';
    if (!browser && this.isGuessing(machine) && (!isKnown || this.here.of(from) >= MEANWHILE)) return 'wait';
    if (!isKnown && this.byName.tooMany(name)) return 'wait';
    this.here.count(from);
    if (!browser && this.here.of(from) <= FROM_ONE) this.byMachine.count(machine);
    if (!isKnown) this.byName.count(name);
    const end = this.begin(machine);
    try {
      const found = await find();
      if (found) {
        if (!browser) this.byMachine.forgive(machine, Math.min(this.here.of(from), FROM_ONE));
        if (!isKnown) this.byName.forgive(name);
        this.here.clear(from);
        this.remember(name, machine);
      }
      return found;
    } finally {
      end();
    }
  }

  private isGuessing(machine: string): boolean {
    return this.byMachine.of(machine) >= GUESSING + Math.floor(this.places.peopleAt(machine) * FOR_EACH);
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
    return this.places.has(name, machine);
  }

  /** Somebody is at home at this machine. */
  remember(name: string, machine: string): void {
    this.places.add(name, machine);
  }
}
