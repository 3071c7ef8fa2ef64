import { DestroyRef, inject, signal, type Signal } from '@angular/core';
import { documents } from '../../../catalogue';
import type { EventOnAppBean } from '../../../model/agenda';
import { CompanyService } from '../../services/company.service';

/** The activities of an event by their hour, as they are now; undefined until they have come. */
export function activitiesOf(event: string): Signal<readonly EventOnAppBean[] | undefined> {
  const { records } = inject(CompanyService);
  const found = signal<readonly EventOnAppBean[] | undefined>(event ? undefined : []);
  if (!event) return found;
  const end = records.watchList(
    documents.agenda(),
    (all) => found.set(all.sort((one, other) => one.start - other.start)),
    { which: { where: [['father', '==', event]] }, failed: () => found.set([]) },
  );
  inject(DestroyRef).onDestroy(end);
  return found;
}
