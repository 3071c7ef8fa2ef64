import { DestroyRef, effect, inject, signal, type Signal, untracked } from '@angular/core';
import type { Selection } from '../../backend/stores';
import type { CollectionPath, DocumentPath } from '../../catalogue';
import { CompanyService } from './company.service';

interface Live {
  /** They could not be read, as without a connection. Those that come all the same are shown. */
  readonly failed: Signal<boolean>;
  /** Asks for them again. */
  load(): void;
}

/** Records that a screen shows as they are now, for as long as it stands. */
export interface LiveList<T> extends Live {
  /** Undefined until they have come. */
  readonly records: Signal<readonly T[] | undefined>;
}

/** One record, likewise. */
export interface LiveRecord<T> extends Live {
  /** Undefined until it has come, null where there is none. */
  readonly record: Signal<T | null | undefined>;
}

/** Of a place only those of the selection, in its order. */
interface Selected<T> {
  from: CollectionPath<T>;
  which: Selection<T>;
}
type Source<T> = CollectionPath<T> | Selected<T>;

const NOWHERE = { path: '' };

/** A place of the catalogue, or what gives it: signals that are read there lead to another place, or to none. */
type Place<From> = From | (() => From | undefined);

/**
 * Watches a place of the catalogue until the component that asks is gone. `arrange` puts the records into the form and
 * order in which they are shown.
 */
export function liveList<T, Shown = T>(
  place: Place<Source<T>>,
  arrange: (records: T[]) => readonly Shown[],
): LiveList<Shown>;
export function liveList<T>(place: Place<Source<T>>): LiveList<T>;
export function liveList<T>(
  place: Place<Source<T>>,
  arrange: (records: T[]) => readonly T[] = (records) => records,
): LiveList<T> {
  const { records: store } = inject(CompanyService);
  const { found, ...live } = follow<Source<T>, readonly T[]>(place, (source, told, failed) => {
    const { from, which } = 'from' in source ? source : { from: source, which: {} };
    return store.watchList(from, (records) => told(arrange(records)), { which, failed });
  });
  return { records: found, ...live };
}

/** Watches one record until the component that asks is gone. */
export function liveRecord<T>(place: () => DocumentPath<T> | undefined): LiveRecord<T> {
  const { records: store } = inject(CompanyService);
  const named = () => {
    try {
      return place();
    } catch {
      // Addresses are typed by people: not everything there can name a record.
      return NOWHERE;
    }
  };
  const { found, ...live } = follow<DocumentPath<T>, T | null>(named, (from, told, failed) => {
    if (from !== NOWHERE) return store.watch(from, (record) => told(record ?? null), failed);
    told(null);
    return () => {};
  });
  return { record: found, ...live };
}

function follow<From extends object, Found>(
  place: Place<From>,
  watch: (from: From, told: (found: Found) => void, failed: () => void) => () => void,
): Live & { found: Signal<Found | undefined> } {
  const found = signal<Found | undefined>(undefined);
  const failed = signal(false);
  let end = () => {};
  const begin = (from: From | undefined) => {
    end();
    failed.set(false);
    const told = (now: Found) => {
      failed.set(false);
      found.set(now);
    };
    end = from ? watch(from, told, () => failed.set(true)) : () => {};
  };
  const load = () => begin(typeof place === 'function' ? untracked(place) : place);
  if (typeof place === 'function')
    effect(() => {
      const from = place();
      untracked(() => {
        found.set(undefined);
        begin(from);
      });
    });
  else load();
  inject(DestroyRef).onDestroy(() => end());
  return { found, failed, load };
}
