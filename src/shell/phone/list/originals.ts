import { computed, effect, inject, signal, type Signal } from '@angular/core';
import type { CollectionPath } from '../../../catalogue';
import { Page } from '../../services/page';

/**
 * Lists keep copies of records, and some of them only an id. `idOf` says under which id the record of such a copy stands in
 * its own place, and undefined for those that say enough by themselves.
 */
export function withOriginals<T extends object>(
  copies: Signal<readonly T[] | undefined>,
  place: CollectionPath<T>,
  idOf: (copy: T) => string | undefined,
): Signal<readonly T[] | undefined> {
  const { records } = inject(Page).backend;
  const found = signal<ReadonlyMap<string, T>>(new Map());
  const asked = new Set<string>();
  effect(() => {
    const ids = (copies() ?? []).flatMap((copy) => idOf(copy) ?? []).filter((id) => !asked.has(id));
    if (!ids.length) return;
    for (const id of ids) asked.add(id);
    records.named(place, ids).then(
      (originals) => found.update((known) => new Map([...known, ...originals])),
      (error: unknown) => console.warn(`Some of ${place.path} are not known.`, error),
    );
  });
  return computed(() => copies()?.map((copy) => ({ ...found().get(idOf(copy) ?? ''), ...copy })));
}
