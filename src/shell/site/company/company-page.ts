import { DestroyRef, Directive, inject, type OnInit } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, type ParamMap, Router } from '@angular/router';
import type { CompanyLandingBean } from '../../../model/landing';
import { inLanguage } from '../../../model/texts/wording';
import { AppDataService } from '../../services/app-data.service';
import { SiteLanguage } from '../../services/site-language';
import { TranslationService } from '../../texts/translation.service';
import { SiteTitle } from '../site-title';
import { type CompanyAddress, readCompany } from './read-company';

/** Stands at the end of the address while one is in the company's world, so that "back" leads out of it. */
const IN_WORLD = 'world';

/**
 * What a company's landing site and all pages of its training portal share: they read the company's record, show their
 * content, and lead into its world, which then takes their place. No host stands around that world: its page finds out
 * by itself who is there.
 */
@Directive()
export abstract class CompanyPage implements OnInit {
  /** The record in the reader's language. */
  companyData?: CompanyLandingBean;
  /** Until the first reading has ended, whatever came of it. */
  loading = true;
  /** The record may be there, and could not be read. */
  unread = false;
  inWorld = false;
  readonly appData = inject(AppDataService);
  protected readonly route = inject(ActivatedRoute);
  protected readonly router = inject(Router);
  protected readonly texts = inject(TranslationService);
  private readonly destroyed = inject(DestroyRef);
  protected readonly title = inject(SiteTitle);
  private reading?: string;
  private shown?: string;

  constructor() {
    inject(SiteLanguage).speak();
    this.destroyed.onDestroy(() => {
      this.title.call(undefined);
      this.showWorld(false);
    });
  }

  /** What the address names, if it names a page of a company. */
  protected abstract addressIn(query: ParamMap): CompanyAddress | undefined;

  /** Another record than before has come. */
  protected arrived(_record: CompanyLandingBean, _company: string): void {}

  ngOnInit(): void {
    this.route.queryParamMap
      .pipe(takeUntilDestroyed(this.destroyed))
      .subscribe((query) => void this.read(this.addressIn(query)));
    this.route.fragment
      .pipe(takeUntilDestroyed(this.destroyed))
      .subscribe((fragment) => this.showWorld(fragment === IN_WORLD));
  }

  readAgain(): void {
    this.unread = false;
    this.loading = true;
    void this.read(this.addressIn(this.route.snapshot.queryParamMap));
  }

  navigateToGame(): void {
    if (this.inWorld) return;
    this.showWorld(true);
    void this.router.navigate([], {
      relativeTo: this.route,
      fragment: IN_WORLD,
      queryParamsHandling: 'preserve',
    });
  }

  private showWorld(isShown: boolean): void {
    const main = document.getElementById('main');
    if (isShown) main?.style.setProperty('overflow', 'hidden');
    else if (this.inWorld) main?.style.removeProperty('overflow');
    this.inWorld = isShown;
  }

  private async read(address: CompanyAddress | undefined): Promise<void> {
    const asked = JSON.stringify(address);
    this.reading = asked;
    try {
      const record = address && (await readCompany(address));
      // Somebody has gone on to another company meanwhile.
      if (this.reading !== asked) return;
      if (!this.inWorld) document.getElementById('main')?.style.removeProperty('overflow');
      this.unread = false;
      if (record) this.take(record, address.company);
      else {
        this.companyData = this.shown = undefined;
        console.error('Documento não encontrado');
      }
    } catch (fault) {
      if (this.reading !== asked) return;
      this.unread = true;
      console.error('Erro ao obter dados da empresa:', fault);
    }
    this.loading = false;
  }

  protected setWorld({ room }: CompanyLandingBean): void {
    if (room) this.appData.gameUrl = `/gamephoto.html?room=${encodeURIComponent(room)}`;
  }

  private take(record: CompanyLandingBean, company: string): void {
    this.setWorld(record);
    // The address changes with every film and course that is opened: what is on the page stays as it is.
    const written = JSON.stringify(record);
    if (written === this.shown) return;
    this.shown = written;
    this.companyData = inLanguage(record, this.texts.inUse);
    this.title.call(this.companyData.name);
    this.arrived(record, company);
  }
}
