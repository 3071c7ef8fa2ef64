/*
 * Shows a company's courses and plays one at a time in a modal, item by item. Which course is open
 * is held in the component's fields, in the modal with its body class, and in the title parameter
 * of the address, and these have to agree. A click changes the fields first and the address
 * afterwards; back, forward and links come the other way, through the query parameters. Both ways
 * meet in showCourse and hideCourse.
 */
import { Component, DestroyRef, inject, type OnDestroy, type OnInit, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { CompanyLandingBean, CourseItem, LandingSection } from '../../model/landing';
import { saidIn } from '../../model/texts/wording';
import { IconComponent } from '../kit/icon/icon.component';
import { ModalComponent } from '../kit/modal/modal.component';
import { Openers } from '../kit/openers/openers.service';
import type { Nothing } from '../kit/openers/screens';
import { EmptyComponent } from '../kit/states/empty.component';
import { openContacts } from '../services/open-contacts';
import { FilmComponent } from '../site/company/film.component';
import { TranslateModule } from '../texts/translate.module';
import { CourseCardComponent } from './course-card.component';
import { PortalNavigation } from './navigation';
import { PortalFrameComponent } from './portal-frame.component';
import { TrainingPage } from './training-page';

/**
 * Adds the screen's name to the shared Screens interface by declaration merging; it exists for the
 * type checker alone.
 */
declare module '../kit/openers/screens' {
  interface Screens {
    courseViewer: Nothing;
  }
}

/** The training portal's main page: the company's courses, each taken step by step. */
@Component({
  selector: 'app-treinamento',
  imports: [
    CourseCardComponent,
    EmptyComponent,
    FilmComponent,
    IconComponent,
    ModalComponent,
    PortalFrameComponent,
    TranslateModule,
  ],
  templateUrl: './treinamento.component.html',
  styleUrl: './treinamento.component.css',
})
export class TreinamentoComponent extends TrainingPage implements OnInit, OnDestroy {
  /**
   * Set while a course is open and undefined otherwise; items, seen and followAddress build on
   * that.
   */
  selectedSection?: LandingSection;
  isModalOpen = false;
  /** The place of the shown item in the open course. */
  currentIndex = 0;
  protected readonly ways = inject(PortalNavigation);
  private readonly openers = inject(Openers);
  private readonly gone = inject(DestroyRef);
  private readonly viewer = viewChild.required(ModalComponent);

  override ngOnInit(): void {
    super.ngOnInit();
    // The router replays the current parameters on subscribing, so a link that already names a
    // course is followed at once. The DestroyRef is passed because ngOnInit runs outside an
    // injection context.
    this.route.queryParamMap.pipe(takeUntilDestroyed(this.gone)).subscribe(() => this.followAddress());
  }

  ngOnDestroy(): void {
    // The body outlives this component: leaving the page with a course open would otherwise keep
    // the class on it.
    document.body.classList.remove('modal-open');
  }

  /** Opens a course at its beginning. */
  openVideoModal(section: LandingSection): void {
    this.showCourse(section, 0);
    this.nameInAddress(encodeURIComponent(section.kindName ?? ''));
  }

  /** Opens a course where its student has left it. */
  protected goOn(course: LandingSection): void {
    // Read before openVideoModal, which shows item 0 and reports that to the progress.
    const place = this.placeIn(course);
    this.openVideoModal(course);
    if (place) this.showItem(place);
  }

  closeVideoModal(): void {
    if (!this.isModalOpen) return;
    this.hideCourse();
    this.nameInAddress(null);
  }

  navigateToNext(): void {
    if (this.currentIndex < this.items.length - 1) this.showItem(this.currentIndex + 1);
  }

  navigateToPrevious(): void {
    if (this.currentIndex > 0 && this.selectedSection) this.showItem(this.currentIndex - 1);
  }

  getProgressPercentage(): number {
    // Counts the shown item as taken: index 1 of 4 items gives 50. Without items it is 0 rather
    // than a division by zero.
    return this.items.length ? ((this.currentIndex + 1) / this.items.length) * 100 : 0;
  }

  async openContacts(): Promise<void> {
    await this.accounts.restore();
    await openContacts({ open: this.openers, state: this.appData });
  }

  protected override arrived(record: CompanyLandingBean, company: string): void {
    super.arrived(record, company);
    // The parameters may have come before the courses did, when no title could be matched, so they
    // are followed again.
    this.followAddress();
  }

  protected get items(): readonly CourseItem[] {
    return this.selectedSection?.sections ?? [];
  }

  protected get seen(): number {
    return this.selectedSection ? this.progress.of(this.portal.company, this.selectedSection).steps : 0;
  }

  protected showItem(place: number): void {
    this.currentIndex = place;
    const { selectedSection, portal } = this;
    if (selectedSection && portal.company) void this.progress.see(portal.company, selectedSection, place);
  }

  private nameInAddress(title: string | null): void {
    void this.router.navigate([], {
      relativeTo: this.route,
      queryParams: { title },
      queryParamsHandling: 'merge',
    });
  }

  /** Back, forward and links lead to a course, too. Its name may stand there in another language. */
  private followAddress(): void {
    // openVideoModal encodes the name itself and the router encodes it once more, so one layer is
    // left to undo here.
    const title = decoded(this.route.snapshot.queryParamMap.get('title') ?? '');
    const name = title && saidIn(this.portal.record?.wording, this.texts.inUse, title);
    const course = name ? this.companyData?.sections?.find(({ kindName }) => kindName === name) : undefined;
    // The component's own navigation comes back here too. The comparison keeps it from moving the
    // open course to its stored place.
    if (course && course !== this.selectedSection) this.showCourse(course, this.placeIn(course));
    else if (!course && this.isModalOpen) this.hideCourse();
  }

  /** The last step that was seen; the first one of a course that has been taken to its end. */
  private placeIn(course: LandingSection): number {
    const { steps, done } = this.progress.of(this.portal.company, course);
    // steps is a count and the place an index: 3 steps of 5 give 2, 0 steps give 0, and 7 steps of
    // a course with 5 items give 4.
    return done ? 0 : Math.max(0, Math.min(steps, course.sections?.length ?? 0) - 1);
  }

  private showCourse(course: LandingSection, place: number): void {
    this.selectedSection = course;
    this.isModalOpen = true;
    document.body.classList.add('modal-open');
    this.viewer().show();
    // Comes after selectedSection is set, since showItem reports progress for that course.
    this.showItem(place);
  }

  private hideCourse(): void {
    this.isModalOpen = false;
    this.selectedSection = undefined;
    document.body.classList.remove('modal-open');
    this.viewer().hide();
  }
}

function decoded(text: string): string {
  try {
    // A stray percent sign, as in 100%, makes decodeURIComponent throw; such a title is taken as
    // it stands.
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}
