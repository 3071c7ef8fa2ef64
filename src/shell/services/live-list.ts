import { DestroyRef, inject, signal, type Signal } from '@angular/core';
import type { CollectionPath } from '../../catalogue';
import { CompanyService } from './company.service';

/** Records that a screen shows as they are now, for as long as it stands. */
export interface LiveList<T> {
  /** Undefined until they have come. */
  readonly records: Signal<readonly T[] | undefined>;
  readonly failed: Signal<boolean>;
  /** Asks for them again. */
  load(): void;
}

/**
 * Watches a place of the catalogue until the component that asks is gone. `arrange` puts the records into the form and
 * order in which they are shown.
 */
export function liveList<T, Shown = T>(
  place: CollectionPath<T>,
  arrange: (records: T[]) => readonly Shown[],
): LiveList<Shown>;
export function liveList<T>(place: CollectionPath<T>): LiveList<T>;
export function liveList<T>(
  place: CollectionPath<T>,
  arrange: (records: T[]) => readonly T[] = (records) => records,
): LiveList<T> {
  const { records: store } = inject(CompanyService);
  const records = signal<readonly T[] | undefined>(undefined);
  const failed = signal(false);
  let end = () => {};
  const load = () => {
    end();
    failed.set(false);
    end = store.watchList(place, (found) => records.set(arrange(found)), {
      failed: () => failed.set(true),
    });
  };
  load();
  inject(DestroyRef).onDestroy(() => end());
  return { records, failed, load };
}
