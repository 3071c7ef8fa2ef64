import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { deviceStorage } from '../../../backend/storage';
import { documents } from '../../../catalogue';
import type { CompanyDocument } from '../../../model/company';
import { DEFAULT_WORLD } from '../../../model/platform';
import { safeUrl } from '../../../model/safe-url';
import { Page } from '../../services/page';
import { SiteLanguage } from '../../services/site-language';

/** What a company's login and registration pages share: the company of the address. Made in a component's constructor. */
export class CompanyPage {
  company: CompanyDocument = {};
  /** No company has the id in the address. */
  missing = false;
  /** Whoever logs in before the company is known waits for it: it says who may come in, and to where. */
  loading = Promise.resolve();
  private asked = '';
  private readonly records = inject(Page).backend.records;

  constructor() {
    inject(SiteLanguage).speak();
    inject(ActivatedRoute)
      .paramMap.pipe(takeUntilDestroyed())
      .subscribe((path) => (this.loading = this.load(path.get('id') ?? '')));
  }

  get logo(): string | undefined {
    return safeUrl(this.company.logo);
  }

  get picture(): string | undefined {
    return safeUrl(this.company.thumbnail);
  }

  /** The way on for everyone whom the company lets in. */
  welcome(): void {
    location.replace(`/welcome?event=${DEFAULT_WORLD}&room=${this.company.room ?? ''}`);
  }

  private async load(id: string): Promise<void> {
    this.asked = id;
    // The way from one page to the other leads through it.
    this.company = { dbId: id };
    const company = await this.records
      .read(documents.companies().at(id))
      .catch((error: unknown) => void console.error(error));
    // Somebody has gone on to another company meanwhile.
    if (id !== this.asked) return;
    this.missing = !company;
    this.company = { dbId: id, ...company };
    if (company) deviceStorage.setItem('company', JSON.stringify(this.company));
  }
}
