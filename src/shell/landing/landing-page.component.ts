/*
 * Shows a company's landing site and keeps its film dialog in step with the address. Data comes
 * through the base class, which calls on `addressIn` and `arrived`; from then on, `followAddress`
 * compares the section in the route with the one that is open. Opening and closing by hand change
 * the dialog first and navigate afterwards, so the navigation that follows finds nothing left to
 * do. Colours, dark mode and the scroll lock are put on the document's root and body, which
 * outlive the component, and are therefore taken back when it is destroyed.
 */
import {
  Component,
  DestroyRef,
  effect,
  type ElementRef,
  inject,
  NgZone,
  type OnDestroy,
  type OnInit,
  viewChild,
  ViewEncapsulation,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationEnd, type ParamMap } from '@angular/router';
import { filter } from 'rxjs';
import { carousel } from '../../look/carousel';
import type { CompanyLandingBean, LandingFilm, LandingSection } from '../../model/landing';
import { IconComponent } from '../kit/icon/icon.component';
import { ModalComponent } from '../kit/modal/modal.component';
import type { Nothing } from '../kit/openers/screens';
import { CompanyPage } from '../site/company/company-page';
import { CompanyWorldComponent } from '../site/company/company-world.component';
import { FilmComponent } from '../site/company/film.component';
import { NoCompanyComponent } from '../site/company/no-company.component';
import type { CompanyAddress } from '../site/company/read-company';
import { TranslateModule } from '../texts/translate.module';
import { brandColour } from './brand-colour';
import './landing.texts';

/**
 * Adds the key to the shared interface by declaration merging; it exists for the type checker
 * only.
 */
declare module '../kit/openers/screens' {
  interface Screens {
    landingFilms: Nothing;
  }
}

/**
 * A window of exactly this width still counts as mobile.
 */
const NARROW = 768;
/** Pixels scrolled before the header stays. */
const STICKS_AFTER = 100;
const NEXT_PICTURE = 3000;
/** What a border is once somebody has been there. The style sheet takes what is no colour for its own line. */
const SEEN = 'cor-normal';

/** One landing site of a company. */
@Component({
  selector: 'app-landing-page',
  imports: [
    CompanyWorldComponent,
    FilmComponent,
    IconComponent,
    ModalComponent,
    NoCompanyComponent,
    TranslateModule,
  ],
  templateUrl: './landing-page.component.html',
  styleUrls: ['./landing-page.component.css', '../../look/carousel.css'],
  // Bullets are made by the carousel, and dark mode is the whole page's.
  encapsulation: ViewEncapsulation.None,
  host: { '(window:resize)': 'onResize()' },
})
export class LandingPageComponent extends CompanyPage implements OnInit, OnDestroy {
  /**
   * Set only while the dialog is open; `followAddress` compares it by identity to see whether a
   * section is shown already.
   */
  selectedSection?: LandingSection;
  /** Of the section's films the one that is shown. */
  protected film?: LandingFilm;
  isModalOpen = false;
  isMobile = window.innerWidth <= NARROW;
  isMenuOpen = false;
  isDark = false;
  /** Everything below the first picture waits for it. */
  protected bannerSeen = false;
  /** What is pressed has the company's colour. */
  protected brand?: ReturnType<typeof brandColour>;
  /**
   * Reading this before the view has been created throws, so showing and hiding films has to wait
   * for the template.
   */
  private readonly films = viewChild.required(ModalComponent);
  private readonly gallery = viewChild<ElementRef<HTMLElement>>('gallery');
  private readonly bar = viewChild<ElementRef<HTMLElement>>('bar');
  private readonly zone = inject(NgZone);
  private readonly root = document.documentElement;

  constructor() {
    super();
    // Runs again when the gallery element appears, changes or goes. What `carousel` returns is the
    // cleanup for the former element, and staying outside the zone keeps its timers and listeners
    // from setting off change detection.
    effect((onCleanup) => {
      const pictures = this.gallery()?.nativeElement;
      if (pictures) onCleanup(this.zone.runOutsideAngular(() => carousel(pictures, { every: NEXT_PICTURE })));
    });
    // Subscribed here because `inject(DestroyRef)` needs an injection context, which the
    // constructor provides.
    this.router.events
      .pipe(
        filter((event) => event instanceof NavigationEnd),
        takeUntilDestroyed(inject(DestroyRef)),
      )
      .subscribe(() => this.followAddress());
  }

  override ngOnInit(): void {
    super.ngOnInit();
    // The page scrolls inside the shell: its events are seen on their way down only.
    this.zone.runOutsideAngular(() => window.addEventListener('scroll', this.stick, true));
  }

  ngOnDestroy(): void {
    // The capture flag has to match the one given when listening, or the listener would stay.
    window.removeEventListener('scroll', this.stick, true);
    document.body.classList.remove('modal-open');
    this.root.classList.remove('dark-mode');
    this.root.style.removeProperty('--border');
    this.root.style.removeProperty('--home-overlay-color');
  }

  /**
   * Both `id` and `lid` are needed; a missing or empty one gives no address.
   */
  protected override addressIn(query: ParamMap): CompanyAddress | undefined {
    const [company, site] = [query.get('id'), query.get('lid')];
    return company && site ? { company, site } : undefined;
  }

  protected override arrived({ border }: CompanyLandingBean): void {
    this.brand = brandColour(border);
    // With no picture in the first section there is nothing to wait for. Once true, it stays true
    // when data arrives again.
    this.bannerSeen ||= !this.companyData?.sections?.[0]?.image;
    this.applyDynamicStyles();
    // The address may have named a section before there was data to find it in, so it is looked at
    // once more.
    this.followAddress();
  }

  /**
   * Shown before navigating: when the navigation ends, `followAddress` finds this section selected
   * already and leaves the chosen film alone. The other way round it would open the section with
   * its first film. Merging keeps `id` and `lid` in the address.
   */
  openVideoModal(section: LandingSection, film?: LandingFilm): void {
    this.showFilms(section, film);
    void this.router.navigate(['/landing/treinamento', section.id], {
      queryParams: { title: encodeURIComponent(section.title ?? ''), room: this.companyData?.room },
      queryParamsHandling: 'merge',
    });
  }

  closeVideoModal(): void {
    // A dialog that was closed by a change of address must not navigate a second time.
    if (!this.isModalOpen) return;
    this.hideFilms();
    void this.router.navigate(['/landing'], {
      queryParams: { modal: null, title: null },
      queryParamsHandling: 'merge',
    });
  }

  toggleVideoSection(section: LandingSection): void {
    section.showVideos = !section.showVideos;
  }

  scrollToSection(id: string): void {
    this.isMenuOpen = false;
    document.getElementById(id)?.scrollIntoView({ behavior: 'smooth', block: 'start', inline: 'nearest' });
  }

  /**
   * Takes the whole query along. A failed navigation is logged and not passed on, so the promise
   * resolves either way.
   */
  async goToTreinamento(): Promise<void> {
    console.log('Navegando para a página de treinamento...');
    try {
      const { queryParams } = this.route.snapshot;
      console.log('Navegação com sucesso:', await this.router.navigate(['/treinamento'], { queryParams }));
    } catch (fault) {
      console.error('Erro ao navegar:', fault);
    }
  }

  applyDynamicStyles(): void {
    const overlay = this.companyData?.sections?.[0]?.homeOverlay;
    // Without an overlay colour the property stays as it is, and the style sheet decides.
    if (overlay) this.root.style.setProperty('--home-overlay-color', overlay);
    this.onMouseOver();
  }

  onMouseOver(): void {
    const { sections, border } = this.companyData ?? {};
    if (sections && border) this.root.style.setProperty('--border', border);
  }

  /**
   * Changes the data, not the style: with a border of `#336699` the first hover sets that colour,
   * and after leaving, the next one sets `SEEN`. `brand` was worked out on arrival and keeps the
   * colour.
   */
  onMouseOut(): void {
    if (this.companyData?.sections) this.companyData.border = SEEN;
  }

  onResize(): void {
    this.isMobile = window.innerWidth <= NARROW;
  }

  toggleDarkMode(): void {
    // `toggle` returns whether the class is there now, so the field can't drift from the page.
    this.isDark = this.root.classList.toggle('dark-mode');
  }

  /**
   * An arrow function in a field, so that adding and removing the listener name the same function
   * and `this` holds. It sets the class by hand because it runs outside the zone. Either the
   * window or `main` may be what scrolls, hence the larger of both: 100 leaves the bar loose, 101
   * makes it stick.
   */
  private readonly stick = () => {
    const scrolled = Math.max(window.scrollY, document.getElementById('main')?.scrollTop ?? 0);
    this.bar()?.nativeElement.classList.toggle('sticky', scrolled > STICKS_AFTER);
  };

  /** Back, forward and links lead to a section's films, too. */
  private followAddress(): void {
    const id = this.route.snapshot.firstChild?.paramMap.get('section');
    const named = this.companyData?.sections?.find((section) => section.id === id);
    // A section that is already open is left alone; an address without a known one closes whatever
    // is open.
    if (named && named !== this.selectedSection) this.showFilms(named);
    else if (!named && this.isModalOpen) this.hideFilms();
  }

  /**
   * An undefined `film` falls back to the section's first; a section without films leaves it
   * undefined.
   */
  private showFilms(section: LandingSection, film = section.videos?.[0]): void {
    this.selectedSection = section;
    this.film = film;
    this.isModalOpen = true;
    document.body.classList.add('modal-open');
    this.films().show();
  }

  private hideFilms(): void {
    this.isModalOpen = false;
    // Cleared so that the same section counts as new when the address leads to it again.
    this.selectedSection = undefined;
    document.body.classList.remove('modal-open');
    this.films().hide();
  }
}
