import { DestroyRef, inject, signal, type Signal } from '@angular/core';

const BEAT = 10_000;

/** What time it is, for screens that go on by themselves when the hour does. */
export function clock(): Signal<number> {
  const now = signal(Date.now());
  const timer = setInterval(() => now.set(Date.now()), BEAT);
  inject(DestroyRef).onDestroy(() => clearInterval(timer));
  return now.asReadonly();
}
