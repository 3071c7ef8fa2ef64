/*
 * Gives the portal's pages a common site record and the student's progress in it. Without an id in
 * the address, a page starts from the record that the portal has kept. With one, the address names
 * the company, and the record that arrives is stored in the portal for the pages opened next. The
 * course list joins the record's sections with the progress filed under the portal's company.
 */
import { Directive, inject, type OnInit } from '@angular/core';
import type { ParamMap } from '@angular/router';
import type { CompanyLandingBean, LandingSection } from '../../model/landing';
import { inLanguage } from '../../model/texts/wording';
import { AccountService } from '../services/account.service';
import { CompanyPage } from '../site/company/company-page';
import type { CompanyAddress } from '../site/company/read-company';
import { Portal } from './portal';
import { Progress } from './progress';

/** What the training portal's main page and its six sub-pages share. */
@Directive()
export abstract class TrainingPage extends CompanyPage implements OnInit {
  isSidebarOpen = true;
  /** What is shown: the page's own record, or that of the portal one comes from. */
  site?: CompanyLandingBean;
  readonly portal = inject(Portal);
  readonly progress = inject(Progress);
  protected readonly accounts = inject(AccountService);

  override ngOnInit(): void {
    const { record } = this.portal;
    // An id may name another company than the kept one, so the kept record isn't shown then.
    if (record && !this.route.snapshot.queryParamMap.has('id')) {
      // The kept record holds all its languages, so each page picks the one in use when it opens.
      this.site = inLanguage(record, this.texts.inUse);
      this.setWorld(record);
      this.title.call(this.site.name);
    }
    super.ngOnInit();
  }

  get signedIn(): boolean {
    return this.accounts.loggedIn;
  }

  toggleSidebar(): void {
    this.isSidebarOpen = !this.isSidebarOpen;
  }

  /** A course as its student finds it. */
  protected courses(): { course: LandingSection; steps: number; seen: number; done?: number }[] {
    return (this.site?.sections ?? []).map((course) => {
      const { steps: seen, done } = this.progress.of(this.portal.company, course);
      const steps = course.sections?.length ?? 0;
      // Capped, because a course can lose steps after they were seen: 5 seen of 4 becomes 4, and
      // the card's bar stays within its width.
      return { course, steps, seen: Math.min(seen, steps), done };
    });
  }

  /** Opens a course on the main page. */
  protected openCourse({ kindName = '' }: LandingSection): void {
    const queryParams = { id: this.portal.company, title: encodeURIComponent(kindName) };
    void this.router.navigate(['/treinamento'], { queryParams });
  }

  protected override addressIn(query: ParamMap): CompanyAddress | undefined {
    // A missing id and an empty one both end as no address.
    const company = query.get('id');
    return company ? { company } : undefined;
  }

  protected override arrived(record: CompanyLandingBean, company: string): void {
    // The portal gets the record as it arrived, since a later page may need it in another
    // language; the page itself shows companyData.
    this.portal.enter(company, record);
    this.site = this.companyData;
  }
}
