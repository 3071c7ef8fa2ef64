import { DestroyRef, inject, signal, type Signal } from '@angular/core';
import type { DocumentPath } from '../../../catalogue';
import { CompanyService } from '../../services/company.service';
import { SiteLanguage } from '../../services/site-language';

/** A record as it is now, for as long as the component stands: undefined until it has come, null where there is none. */
export function liveRecord<T>(place: () => DocumentPath<T>): Signal<T | null | undefined> {
  // Records are read in the language that the page speaks.
  inject(SiteLanguage).speak();
  const { records } = inject(CompanyService);
  const found = signal<T | null | undefined>(undefined);
  const onlyThen = inject(DestroyRef);
  try {
    onlyThen.onDestroy(
      records.watch(
        place(),
        (record) => found.set(record ?? null),
        () => found.set(null),
      ),
    );
  } catch {
    // Addresses are typed by people: not everything there can name a record.
    found.set(null);
  }
  return found.asReadonly();
}
