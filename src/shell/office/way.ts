import { inject, Injectable, signal } from '@angular/core';
import { Router } from '@angular/router';

/** The parts of the back office, by their numbers in the address. */
export const TABS = { company: 1, people: 2, presence: 3, rooms: 4, wallet: 5, agenda: 6 } as const;
export type TabNumber = (typeof TABS)[keyof typeof TABS];

/** What is open inside a part: a room and perhaps one of its tables, or an event. */
export interface Opened {
  open?: string | undefined;
  table?: string | undefined;
}

/** Where in the back office one is. The address says it, so that the browser's own way back works. */
@Injectable()
export class Way {
  readonly tab = signal<TabNumber>(TABS.company);
  readonly open = signal('');
  readonly table = signal('');
  private readonly router = inject(Router);

  setTab(tab: TabNumber, { open, table }: Opened = {}): void {
    void this.router.navigate([], {
      queryParams: this.query(tab, { open, table }),
      queryParamsHandling: 'merge',
    });
  }

  query(tab: TabNumber, { open, table }: Opened = {}) {
    return { tab, open: open ?? null, table: table ?? null };
  }

  follow(query: { get(name: string): string | null }): void {
    const tab = Number(query.get('tab'));
    this.tab.set((Object.values(TABS) as number[]).includes(tab) ? (tab as TabNumber) : TABS.company);
    this.open.set(query.get('open') ?? '');
    this.table.set(query.get('table') ?? '');
  }
}
