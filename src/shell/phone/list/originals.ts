import { computed, effect, inject, signal, type Signal } from '@angular/core';
import type { DocumentPath } from '../../../catalogue';
import { CompanyService } from '../../services/company.service';

/**
 * Lists keep copies of records, and some of them only an id. `original` says where the record of such a copy stands, and
 * undefined for those that say enough by themselves.
 */
export function withOriginals<T extends object>(
  copies: Signal<readonly T[] | undefined>,
  original: (copy: T) => DocumentPath<T> | undefined,
): Signal<readonly T[] | undefined> {
  const { records } = inject(CompanyService);
  const found = signal<ReadonlyMap<string, T>>(new Map());
  const asked = new Set<string>();
  effect(() => {
    for (const place of (copies() ?? []).map(original)) {
      if (!place || asked.has(place.path)) continue;
      asked.add(place.path);
      records.read(place).then(
        (record) => record && found.update((known) => new Map(known).set(place.path, record)),
        (error: unknown) => console.warn(`${place.path} is not known.`, error),
      );
    }
  });
  return computed(() => copies()?.map((copy) => ({ ...found().get(original(copy)?.path ?? ''), ...copy })));
}
