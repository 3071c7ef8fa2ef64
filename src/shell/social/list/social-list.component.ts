import {
  afterNextRender,
  Component,
  type ElementRef,
  inject,
  Injector,
  type OnDestroy,
  type OnInit,
  output,
  signal,
  viewChild,
  viewChildren,
} from '@angular/core';
import { documents } from '../../../catalogue';
import type { SocialEntry } from '../../../model/social';
import { EmptyComponent } from '../../kit/states/empty.component';
import { LoadingComponent } from '../../kit/states/loading.component';
import { Page } from '../../services/page';
import { TranslateModule } from '../../texts/translate.module';
import { fillAdverts } from './adverts';
import { EntryCardComponent } from './entry-card.component';
import { NearbyDirective } from './nearby.directive';

/** So many cards are put on the page at once, and more before one has scrolled to the last of them. */
const AT_ONCE = 12;
/** So many are read at once: nobody scrolls through years of them. */
const READ = 200;
/** Milliseconds until they are asked for again. */
const AGAIN = 3000;
/** So many fill a window. Nothing else is fetched before they are seen. */
const FIRST = 6;
/** A picture from another site may never come. */
const PATIENCE = 1500;

/** Every place that people share, the newest first. */
@Component({
  selector: 'social-list',
  imports: [EmptyComponent, EntryCardComponent, LoadingComponent, NearbyDirective, TranslateModule],
  template: `
    @if (isLoading) {
      <kit-loading />
    } @else if (failed) {
      <kit-loading [fault]="true" (retry)="load()" />
    } @else if (!items.length) {
      <kit-empty icon="image" [heading]="'FEED_EMPTY' | translate" [text]="'FEED_EMPTY_TEXT' | translate">
        <button type="button" class="button main" (click)="making.emit()">
          {{ 'FEED_MAKE' | translate }}
        </button>
      </kit-empty>
    }
    <ul class="cards">
      @for (entry of items.slice(0, shown()); track entry.id; let place = $index) {
        <li nearby #near="nearby" [style.order]="place">
          @if (place < first || near.isNear()) {
            <entry-card
              [entry]="entry"
              [soon]="place < first"
              (looked)="selectRoom(entry)"
              (entered)="entered.emit(entry)"
              (asked)="selectUser(entry.user)"
            />
          }
        </li>
      }
      <!-- After the first row or two, and further down. -->
      @for (order of [4, 15]; track order) {
        <li class="advert" [style.order]="order">
          <span>{{ 'FEED_ADVERT' | translate }}</span>
          <div #advert></div>
        </li>
      }
    </ul>
    <div #more></div>
  `,
  styleUrl: './cards.css',
})
export class SocialListComponent implements OnInit, OnDestroy {
  readonly looked = output<SocialEntry>();
  readonly entered = output<SocialEntry>();
  readonly making = output();
  /** The first cards are seen, or none will come. */
  readonly loaded = output();
  items: SocialEntry[] = [];
  protected isLoading = true;
  protected failed = false;
  protected readonly first = FIRST;
  protected readonly shown = signal(FIRST);
  private readonly injector = inject(Injector);
  private readonly page = inject(Page);
  private readonly more = viewChild.required<ElementRef<HTMLElement>>('more');
  private readonly adverts = viewChildren<ElementRef<HTMLElement>>('advert');
  private isGone = false;
  /** Nothing older is to be read. */
  private isWhole = false;

  ngOnInit(): void {
    void this.load();
  }

  ngOnDestroy(): void {
    this.isGone = true;
  }

  /** Read once: a list that grows while somebody reads it would move away under their eyes. */
  protected async load(): Promise<void> {
    [this.items, this.isLoading, this.failed] = [[], true, false];
    try {
      await this.readOn();
    } catch (error) {
      console.error('Error getting documents: ', error);
      this.failed = true;
    }
    this.isLoading = false;
    if (this.isGone) return;
    afterNextRender(() => void this.goOn(), { injector: this.injector });
  }

  private async readOn(): Promise<void> {
    const { backend, state } = this.page;
    const entries = await backend.records.list(documents.socialEntries(), {
      order: ['id', 'desc'],
      after: this.items.at(-1)?.id,
      limit: READ,
    });
    // The card that is open counts on: whoever has just made a place is in it already.
    const { socialRoom: open } = state;
    const known = new Set(this.items.map(({ id }) => id));
    const older = entries.filter(({ id }) => !known.has(id));
    this.isWhole = !older.length;
    this.items = [...this.items, ...older.map((entry) => (entry.id === open?.id ? open : entry))];
  }

  private async goOn(): Promise<void> {
    await onScreen(this.more().nativeElement.parentElement!);
    if (this.isGone) return;
    this.loaded.emit();
    if (this.failed) return;
    void fillAdverts(this.adverts().map(({ nativeElement }) => nativeElement));
    // A busy page hears several things at once: the last one holds.
    const nearEnd = new IntersectionObserver(
      (ends) => ends.at(-1)!.isIntersecting && void this.showMore(nearEnd),
      { root: document.getElementById('main'), rootMargin: '1500px' },
    );
    nearEnd.observe(this.more().nativeElement);
  }

  selectRoom(entry: SocialEntry): void {
    this.looked.emit(entry);
  }

  selectUser(user: SocialEntry['user']): void {
    void this.page.open.open('reloadUser', { target: user });
  }

  /** Watched anew, since an end that stays near tells nothing. */
  private async showMore(watch: IntersectionObserver): Promise<void> {
    const { nativeElement } = this.more();
    watch.unobserve(nativeElement);
    // Without a network, or where the server has no time, the list isn't at its end.
    while (!this.isGone && this.shown() >= this.items.length && !this.isWhole)
      await this.readOn().catch(() => new Promise((end) => setTimeout(end, AGAIN)));
    if (this.isGone || this.shown() >= this.items.length) return;
    this.shown.update((count) => count + AT_ONCE);
    requestAnimationFrame(() => watch.observe(nativeElement));
  }
}

/** Until the pictures in it are drawn. Frames are asked for some way ahead of those that are seen. */
async function onScreen(place: HTMLElement): Promise<void> {
  const pictures = Promise.allSettled([...place.querySelectorAll('img')].map((image) => image.decode()));
  await Promise.race([pictures, new Promise((resolve) => setTimeout(resolve, PATIENCE))]);
  for (let frame = 0; frame < 4; frame++) await new Promise(requestAnimationFrame);
}
