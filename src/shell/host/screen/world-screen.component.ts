import {
  afterRenderEffect,
  ChangeDetectorRef,
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  Injector,
  input,
  NgZone,
  type OnDestroy,
  type OnInit,
  signal,
  untracked,
} from '@angular/core';
import { AppDataService } from '../../services/app-data.service';
import { SiteLanguage } from '../../services/site-language';
import { TranslateModule } from '../../texts/translate.module';
import '../../texts/world-screen.texts';
import { type HostAddress, readAddress } from '../../services/address';
import { PageAhead } from '../core/page-ahead';
import { HostView } from '../core/view';
import { GAME_FRAME } from '../core/world-port';
import type { WorldHost } from '../core/world-host';
import { plainScreen, type WorldScreen } from '../core/world-screen';
import { DoorBellComponent } from '../cover/door-bell.component';
import { asksAtDoor, EntryChoiceComponent } from '../cover/entry-choice.component';
import { WorldCoverComponent } from '../cover/world-cover.component';
import { OverWorldComponent } from './over-world.component';
import { WorldPageComponent } from './world-page.component';

/**
 * One world, its cover, and what features show over it, as large as the place where it stands: an element of a page,
 * whose keys, title and address it leaves alone, or with `fills-window` the window. The host itself comes with the
 * backend's client, while the cover already stands. The screen's own bar goes inside:
 *
 * ```html
 * <world-screen #screen class="fills-window">
 *   @if (screen.seen(); as host) { <world-bar [host]="host" /> }
 * </world-screen>
 * ```
 */
@Component({
  selector: 'world-screen',
  imports: [
    DoorBellComponent,
    EntryChoiceComponent,
    OverWorldComponent,
    TranslateModule,
    WorldCoverComponent,
    WorldPageComponent,
  ],
  templateUrl: './world-screen.component.html',
  styleUrl: './world-screen.component.css',
  host: { class: 'on-world' },
  providers: [HostView],
})
export class WorldScreenComponent implements OnInit, OnDestroy {
  /**
   * The room to open, and to go on to when it changes. Without one it is the address's, then the one where the user was
   * last, then the event's own.
   */
  readonly room = input('');
  protected readonly asks = asksAtDoor;
  readonly screen = input<WorldScreen>(plainScreen);
  /** The host, once the cover is gone and the visit has begun. */
  readonly seen = computed(() => (this.view.covered() || this.view.ahead() ? undefined : this.world()?.host));
  /** Whoever leads the user to another room: also from one that isn't there any more. */
  readonly guide = computed(() => (this.view.fault() === 'missing' ? this.world()?.host : this.seen()));
  protected readonly state = inject(AppDataService);
  protected readonly view = inject(HostView);
  protected readonly world = signal<WorldHost | undefined>(undefined);
  private readonly injector = inject(Injector);
  private readonly zone = inject(NgZone);
  private readonly changes = inject(ChangeDetectorRef);
  private ahead?: PageAhead;
  private left = false;
  /** The room that the page wanted last; the user may have gone on since. */
  private asked = '';

  constructor() {
    inject(SiteLanguage).speak();
    const { nativeElement: place } = inject<ElementRef<HTMLElement>>(ElementRef);
    if (!place.classList.contains('fills-window')) this.view.inPage = place;
    effect(() => {
      const [host, room] = [this.guide(), this.room()];
      if (!host || !room || room === this.asked) return;
      this.asked = room;
      if (this.state.room?.id !== room) untracked(() => void host.change(room));
    });
    afterRenderEffect(() => {
      if (this.view.inPage) return;
      // With the cover, and with the answer to its question, goes the button that had the focus.
      this.seen()?.talk.decided();
      if (this.seen() && document.activeElement === document.body)
        document.getElementById(GAME_FRAME)?.focus();
    });
  }

  async ngOnInit(): Promise<void> {
    const address = readAddress(new URLSearchParams(this.view.inPage ? '' : location.search));
    this.asked = this.room();
    address.room = this.asked || address.room;
    this.ahead = this.openAhead(address);
    try {
      await this.ahead?.drawn;
      const { openWorld } = await import('../core/open-world');
      if (this.left) return;
      const world = await openWorld(this.injector, this.screen());
      if (this.left) return;
      this.world.set(world);
      await world.start(address, this.ahead?.firstStep);
    } catch (error) {
      console.error('The world host could not be loaded.', error);
      this.ahead?.end();
      this.view.covered.set(true);
      this.view.fault.set('backend');
    }
  }

  private openAhead(address: HostAddress): PageAhead | undefined {
    const { view, state } = this;
    if (!address.room || address.runAndroid || view.inPage || this.screen() !== plainScreen) return undefined;
    const show = () => this.zone.run(() => this.changes.detectChanges());
    return this.zone.runOutsideAngular(() => new PageAhead({ view, state, show }, address));
  }

  ngOnDestroy(): void {
    this.left = true;
    this.ahead?.end();
    if (this.view.ahead()) this.state.gameUrl = '';
    this.world()?.stop();
  }
}
