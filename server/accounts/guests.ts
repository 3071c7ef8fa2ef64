import { GUESTS } from '../../src/model/figures';
import type { Store } from '../store';

/**
 * Gives every guest a number of their own: minus the present time in milliseconds, as text. Two guests in one
 * millisecond, or a clock that was put back, get the next free one. The number also tells a guest's figure: those who come
 * one after the other get different ones.
 */
export class GuestNumbers {
  private readonly counters;

  constructor(store: Store) {
    this.counters = store.table<number>('counters');
  }

  next(): string {
    const last = this.counters.get('guest') ?? 0;
    const least = Math.max(Date.now(), last + 1);
    const time = least + ((((last + 1 - least) % GUESTS) + GUESTS) % GUESTS);
    this.counters.putSync('guest', time);
    return String(-time);
  }
}
