import { computed, DestroyRef, inject, Injectable, signal } from '@angular/core';
import { documents } from '../../catalogue';
import type { CompanyDocument, CompanyWorker } from '../../model/company';
import type { EventDocument } from '../../model/event';
import { DEFAULT_WORLD } from '../../model/platform';
import { runsCompany, runsPlatform } from '../../model/rights';
import type { RoomRecord } from '../../model/room';
import type { Language } from '../../model/user';
import { Page } from '../services/page';
import { refusalText } from '../services/refusals.texts';
import { CompanyForm } from './company/company-form';
import type { CompanyText } from './company/company-texts';
import './office.texts';

/**
 * The company that the back office is open for, as everybody's changes leave it, and what its visitor may do. Screens
 * change its record through `saveCompany`, which starts from what is stored at that moment.
 */
@Injectable()
export class Office {
  readonly page = inject(Page);
  readonly company = signal<CompanyDocument | undefined>(undefined);
  /** Undefined until they have come. */
  readonly rooms = signal<readonly RoomRecord[] | undefined>(undefined);
  readonly state = signal<'waits' | 'missing' | 'failed' | 'open'>('waits');
  /** What the company says of itself. */
  readonly form = new CompanyForm(() => this.id(), this.company);
  readonly companyName = computed(() => this.company()?.name || this.page.text('OFFICE_UNNAMED'));
  readonly workers = computed<readonly CompanyWorker[]>(() => this.company()?.workers ?? []);
  readonly workerById = computed(() => new Map(this.workers().map((worker) => [worker.uid, worker])));
  private readonly home = signal<EventDocument | undefined>(undefined);
  private readonly id = signal('');
  private ends: (() => void)[] = [];

  constructor() {
    inject(DestroyRef).onDestroy(() => this.leave());
  }

  /** The company's id, by which rooms, events and wallet know it. */
  get dbId(): string {
    return this.id();
  }

  /** In which numbers and dates are written. */
  get language(): Language {
    return this.page.language();
  }

  /** Changes the company's data. */
  get canEdit(): boolean {
    return runsCompany(this.page.state.instagramUser, this.grounds);
  }

  /** Adds rooms that are no copies. */
  get superCanEdit(): boolean {
    return runsPlatform(this.page.state.instagramUser, this.grounds);
  }

  open(id: string): void {
    if (id === this.dbId && this.ends.length) return;
    this.leave();
    this.id.set(id);
    this.form.rest();
    const { records } = this.page.backend;
    const failed = () => this.state.set('failed');
    const place = documents.companies().at(id);
    this.ends = [
      records.watch(
        place,
        (company) => {
          this.company.set(company);
          this.state.set(company ? 'open' : 'missing');
        },
        failed,
      ),
      records.watchList(documents.rooms(), (rooms) => this.rooms.set(rooms.sort(byName)), {
        which: { where: [['company', '==', id]] },
        failed,
      }),
      records.watch(documents.events().at(DEFAULT_WORLD), (home) => this.home.set(home)),
    ];
  }

  retry(): void {
    const id = this.dbId;
    this.leave();
    this.open(id);
  }

  /**
   * Stores what `change` makes of the record, and these of the texts that were typed, in one step on the record as it is
   * by then. False when nothing was stored, which has been told.
   */
  async saveCompany(
    change: (fresh: CompanyDocument) => CompanyDocument = (fresh) => fresh,
    texts: Partial<Record<CompanyText, string>> = {},
  ): Promise<boolean> {
    return this.form.save(texts, (typed) =>
      this.attempt(async () => {
        const stored = await this.page.backend.records.edit(documents.companies().at(this.dbId), (fresh) => {
          if (!fresh) return undefined;
          const next = change({ ...fresh, ...typed, workers: fresh.workers ?? [] });
          return { ...next, site: next.website };
        });
        if (!stored) throw new Error(`Company ${this.dbId} has been removed.`);
      }),
    );
  }

  /** Does what may fail, and says so when it does. */
  async attempt(work: () => Promise<unknown>): Promise<boolean> {
    try {
      await work();
      return true;
    } catch (error) {
      console.warn(error);
      await this.page.dialogs.fail(refusalText(error, this.page));
      return false;
    }
  }

  private get grounds() {
    return { company: this.company(), home: this.home() };
  }

  private leave(): void {
    for (const end of this.ends) end();
    this.ends = [];
    this.id.set('');
    this.company.set(undefined);
    this.rooms.set(undefined);
    this.state.set('waits');
  }
}

const byName = (one: RoomRecord, other: RoomRecord) =>
  (one.roomName ?? '').localeCompare(other.roomName ?? '') || one.id.localeCompare(other.id);
