import { DestroyRef, inject, signal, type Signal } from '@angular/core';
import { timeNow } from '../../model/time-now';

const BEAT = 10_000;

/** What time it is, for screens that go on by themselves when the hour does. */
export function clock(): Signal<number> {
  const now = signal(timeNow());
  const timer = setInterval(() => now.set(timeNow()), BEAT);
  inject(DestroyRef).onDestroy(() => clearInterval(timer));
  return now.asReadonly();
}
