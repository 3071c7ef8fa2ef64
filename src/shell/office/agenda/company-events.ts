import { DestroyRef, inject, Injectable, signal } from '@angular/core';
import { documents } from '../../../catalogue';
import type { EventOnAppBean } from '../../../model/agenda';
import { Office } from '../office';

/** In the address, for an event that is still to be made: no record can be called so. */
export const NEW = '/';

/** The company's events, the earliest first, as everybody's changes leave them. */
@Injectable()
export class CompanyEvents {
  /** Undefined until they have come. */
  readonly events = signal<readonly EventOnAppBean[] | undefined>(undefined);
  readonly failed = signal(false);
  private readonly office = inject(Office);
  private end = () => {};
  private of = '';

  constructor() {
    inject(DestroyRef).onDestroy(() => this.end());
  }

  /** Goes on with those that are there. */
  open(): void {
    if (this.of !== this.office.dbId || this.failed()) this.load();
  }

  load(): void {
    this.end();
    this.of = this.office.dbId;
    this.failed.set(false);
    this.events.set(undefined);
    this.end = this.office.page.backend.records.watchList(
      documents.agenda(),
      (found) => this.events.set(found.sort(byStart)),
      { which: { where: [['company', '==', this.office.dbId]] }, failed: () => this.failed.set(true) },
    );
  }
}

export const byStart = (one: EventOnAppBean, other: EventOnAppBean) => one.start - other.start;
