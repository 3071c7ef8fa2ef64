import { DestroyRef, effect, inject, signal, type Signal, untracked } from '@angular/core';
import type { Selection } from '../../backend/stores';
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

/** A place of the catalogue, or what gives it: signals that are read there lead to another place, or to none. */
type Place<T> = CollectionPath<T> | (() => CollectionPath<T> | undefined);

/**
 * Watches a place of the catalogue until the component that asks is gone. `arrange` puts the records into the form and
 * order in which they are shown.
 */
export function liveList<T, Shown = T>(
  place: Place<T>,
  arrange: (records: T[]) => readonly Shown[],
): LiveList<Shown>;
/** Only those of the selection, in its order. */
export function liveList<T>(place: Place<T>, which?: Selection<T>): LiveList<T>;
export function liveList<T>(
  place: Place<T>,
  shown: ((records: T[]) => readonly T[]) | Selection<T> = {},
): LiveList<T> {
  const arrange = typeof shown === 'function' ? shown : (records: T[]) => records;
  const which = typeof shown === 'function' ? {} : shown;
  const { records: store } = inject(CompanyService);
  const records = signal<readonly T[] | undefined>(undefined);
  const failed = signal(false);
  let end = () => {};
  const watch = (from: CollectionPath<T> | undefined) => {
    end();
    failed.set(false);
    end = from
      ? store.watchList(from, (found) => records.set(arrange(found)), {
          which,
          failed: () => failed.set(true),
        })
      : () => {};
  };
  const load = () => watch(typeof place === 'function' ? untracked(place) : place);
  if (typeof place === 'function')
    effect(() => {
      const from = place();
      untracked(() => {
        records.set(undefined);
        watch(from);
      });
    });
  else load();
  inject(DestroyRef).onDestroy(() => end());
  return { records, failed, load };
}
