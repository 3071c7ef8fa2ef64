import { GUESTS } from '../../src/model/figures';
import { ifThereIsRoom, type Store } from '../store';

/**
 * Every guest has a number of their own: minus the present time in milliseconds, as text. Two guests in one millisecond,
 * or a clock that was put back, get the next free one. The number also tells a guest's figure: those who come one after
 * the other get different ones, and nobody gets that of a guest who is still here. `last` is the time that the last one
 * got.
 */
export function nextGuest(last: number, present: Iterable<string> = []): { uid: string; time: number } {
  const worn = new Set([...present].map((uid) => Math.abs(Number(uid)) % GUESTS));
  const after = Array.from({ length: GUESTS }, (_, step) => last + 1 + step);
  // With a guest in every figure there are, two have to look alike.
  const wanted = after.find((number) => !worn.has(number % GUESTS)) ?? last + 1;
  const least = Math.max(Date.now(), last + 1);
  const time = least + ((((wanted - least) % GUESTS) + GUESTS) % GUESTS);
  return { uid: String(-time), time };
}

/** Gives guests their numbers, and keeps the last one. */
export class GuestNumbers {
  private readonly counters;
  private last: number;

  constructor(store: Store) {
    this.counters = store.table<number>('counters');
    this.last = this.counters.get('guest') ?? 0;
  }

  /** `present` are the guests who are here now. */
  next(present?: Iterable<string>): string {
    const { uid, time } = nextGuest(this.last, present);
    this.last = time;
    ifThereIsRoom(() => this.counters.putSync('guest', time));
    return uid;
  }
}
