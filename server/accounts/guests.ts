import type { Store } from '../store';

/**
 * Gives every guest a number of their own: minus the present time in milliseconds, as text. Two guests in one
 * millisecond, or a clock that was put back, get the next free one.
 */
export class GuestNumbers {
  private readonly counters;

  constructor(store: Store) {
    this.counters = store.table<number>('counters');
  }

  next(): string {
    const time = Math.max(Date.now(), (this.counters.get('guest') ?? 0) + 1);
    this.counters.putSync('guest', time);
    return String(-time);
  }
}
