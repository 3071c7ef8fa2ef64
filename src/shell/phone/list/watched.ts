import { DestroyRef, inject, signal, type Signal } from '@angular/core';
import type { CollectionPath } from '../../../catalogue';
import { Phone } from '../phone.service';

/** Records that a screen shows as they are now, for as long as it stands. */
export interface Watched<T> {
  /** Undefined until they have come. */
  readonly records: Signal<readonly T[] | undefined>;
  readonly failed: Signal<boolean>;
  /** Asks for them again. */
  load(): void;
}

/** `arrange` puts them into the form and order in which they are shown. */
export function watched<T>(
  place: (uid: string) => CollectionPath<T>,
  arrange: (records: T[]) => readonly T[],
): Watched<T> {
  const phone = inject(Phone);
  const records = signal<readonly T[] | undefined>(undefined);
  const failed = signal(false);
  let end = () => {};
  const load = () => {
    end();
    failed.set(false);
    end = phone.host.backend.records.watchList(place(phone.uid), (found) => records.set(arrange(found)), {
      failed: () => failed.set(true),
    });
  };
  load();
  inject(DestroyRef).onDestroy(() => end());
  return { records, failed, load };
}
