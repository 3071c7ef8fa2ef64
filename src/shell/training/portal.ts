import { Injectable } from '@angular/core';
import { tabStorage } from '../../backend/storage';
import type { CompanyLandingBean } from '../../model/landing';

const KEPT = 'portal';

/**
 * The training portal that the user is in. Addresses of its sub-pages don't name the company: they show what its main
 * page has read, also after a reload.
 */
@Injectable({ providedIn: 'root' })
export class Portal {
  company?: string;
  /** As it is stored, in all its languages. */
  record?: CompanyLandingBean;

  constructor() {
    try {
      const kept = JSON.parse(tabStorage.getItem(KEPT) ?? '{}') as Partial<Portal>;
      if (kept.company && kept.record) this.enter(kept.company, kept.record);
    } catch {
      // Somebody else has written there: the user begins on the main page.
    }
  }

  enter(company: string, record: CompanyLandingBean): void {
    Object.assign(this, { company, record });
    tabStorage.setItem(KEPT, JSON.stringify({ company, record }));
  }
}
