import { Location } from '@angular/common';
import {
  afterNextRender,
  Component,
  effect,
  inject,
  Injector,
  type OnDestroy,
  type OnInit,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { ActivatedRoute, Router } from '@angular/router';
import { Subscription } from 'rxjs';
import { isGuest } from '../../model/ids';
import { DEFAULT_WORLD } from '../../model/platform';
import type { DeliveredRoom } from '../../model/room';
import { safeUrl } from '../../model/safe-url';
import type { SocialEntry } from '../../model/social';
import { GAME_FRAME } from '../host/core/world-port';
import { WorldScreenComponent } from '../host/screen/world-screen.component';
import { WorldBarComponent } from '../host/toolbar/world-bar.component';
import { IconComponent } from '../kit/icon/icon.component';
import { TabsComponent } from '../kit/tabs/tabs.component';
import { roomAddress } from '../services/address';
import { Page } from '../services/page';
import { whoIsHere } from '../services/session/identity';
import { SiteLanguage } from '../services/site-language';
import '../texts/host.texts';
import { TranslateModule } from '../texts/translate.module';
import { AdvertisingComponent } from './advertising/advertising.component';
import { EntryModalComponent } from './entry/entry-modal.component';
import { SocialListComponent } from './list/social-list.component';
import { OpenEntry, type Place } from './open-entry';
import { ProfileComponent } from './profile/profile.component';
import './social.texts';
import { UploadComponent } from './upload/upload.component';
import { wayOut } from './way-out';

type View = 'social' | 'profile' | 'upload';

/** Stands at the end of the address while one is in a place, so that the browser's "back" leads out of it. */
const INSIDE = 'place';

/** Places that people make and share. The page's world is a band above them, and the whole page once one steps in. */
@Component({
  selector: 'social',
  imports: [
    AdvertisingComponent,
    EntryModalComponent,
    IconComponent,
    ProfileComponent,
    SocialListComponent,
    TabsComponent,
    TranslateModule,
    UploadComponent,
    WorldBarComponent,
    WorldScreenComponent,
  ],
  templateUrl: './social.component.html',
  styleUrl: './social.component.css',
  providers: [OpenEntry],
  host: { '(window:roomReady)': 'state.lazyLoadComplete = true' },
})
export class SocialComponent implements OnInit, OnDestroy {
  /** Where the page's world begins, and where it comes back to. */
  readonly threedroom = '1752341543384';
  option: View = 'social';
  protected readonly page = inject(Page);
  protected readonly state = this.page.state;
  protected readonly entry = inject(OpenEntry);
  /** Somebody has stepped in: the world, or another page in its place, is all one sees. */
  protected readonly whole = signal(false);
  /** The page that is shown in the world's place. */
  protected readonly outside = signal<string | undefined>(undefined);
  /** What stands in the world's place for a room that needs no world to be looked at. */
  protected readonly picture = signal<string | undefined>(undefined);
  /** The open card's place is shown above the card. */
  protected readonly peeking = signal(false);
  /** Somebody wanted the world whole; cards that are opened later have more room as well. */
  protected readonly wide = signal(false);
  protected readonly entering = signal(false);
  /** It is known whether somebody is logged in, and so with which view the page begins. */
  protected readonly known = signal(false);
  /** People come for the cards: the world opens after them. */
  protected readonly awake = signal(false);
  /** Making a place goes on while one looks around. */
  protected making = false;
  private readonly world = viewChild(WorldScreenComponent);
  private readonly main = document.getElementById('main')!;
  private readonly end = this.page.open.register('reloadUser', () => this.reloadUser());
  private readonly injector = inject(Injector);
  private readonly route = inject(ActivatedRoute);
  private readonly router = inject(Router);
  private readonly location = inject(Location);
  private readonly views = new Subscription();
  private waking?: Promise<void>;
  /** Where the user was before stepping in. */
  private from: HTMLElement | null = null;
  private goOut = () => this.location.back();
  /** Where the world goes once it stands. */
  private next?: DeliveredRoom | string;

  constructor() {
    inject(SiteLanguage).speak();
    effect(() => {
      if (this.world()?.guide()) untracked(() => this.go());
    });
  }

  ngOnInit(): void {
    this.main.style.overflow = 'auto';
    this.state.page = 'social';
    const restored = this.page.accounts.restore().catch(() => null);
    const query = this.route.queryParamMap.subscribe((query) => {
      const uid = query.get('uid');
      this.state.target = uid ? { uid } : null;
      void restored.then(async () => {
        // People are shown to whoever is somebody, if only a guest.
        if (uid && !this.account) await this.wake();
        if (uid !== this.route.snapshot.queryParamMap.get('uid')) return;
        // Whoever has no account has no profile to begin with.
        this.option = uid || this.account ? 'profile' : 'social';
        this.known.set(true);
      });
    });
    this.views.add(query);
    this.views.add(
      this.route.fragment.subscribe((fragment) => {
        if (fragment !== INSIDE && this.whole()) this.comeOut();
        // The way forward, or a reload: the place isn't open any more. The router is still on its way here.
        if (fragment === INSIDE && !this.whole()) queueMicrotask(() => this.nameInside(undefined, true));
      }),
    );
  }

  ngOnDestroy(): void {
    this.views.unsubscribe();
    this.end();
  }

  /** Finds out who is here, which makes a guest of whoever has no account, and opens the world for them. */
  protected wake(): Promise<void> {
    const { accounts, backend, text } = this.page;
    return (this.waking ??= whoIsHere('', {
      accounts,
      backend,
      guestName: text('EVENT_COMPONENT_16'),
    })
      .then((user) => void (this.state.instagramUser ??= user))
      // The world tries once more, and says what is wrong.
      .catch(console.warn)
      .finally(() => this.awake.set(true)));
  }

  /** The world belongs to whoever came: with another account another one opens. */
  protected get account(): string {
    const { instagramUser } = this.state;
    return instagramUser && !isGuest(instagramUser.uid) ? instagramUser.uid : '';
  }

  protected get target(): string {
    const { target } = this.state;
    return typeof target === 'object' && target && 'uid' in target ? target.uid : this.account;
  }

  /** What the place is called in which one is. */
  protected inside(): string | undefined {
    return this.outside() ? this.state.socialRoom?.name : this.state.room?.roomName;
  }

  chooseMenu(option: View): void {
    this.state.target = null;
    this.show(option);
    this.making ||= option === 'upload';
    void this.wake();
  }

  reloadUser(): void {
    this.show('profile');
  }

  /** From its beginning, however far down one was. */
  private show(option: View): void {
    this.option = option;
    this.main.scrollTop = 0;
  }

  /** Shows a card with what people say about it. */
  protected async look(entry: SocialEntry): Promise<void> {
    if (await this.choose(entry)) await this.page.open.open('social-modal');
  }

  protected async enter(entry: SocialEntry): Promise<void> {
    if (await this.choose(entry)) await this.gotoLink();
  }

  private async choose(entry: SocialEntry): Promise<boolean> {
    this.from = document.activeElement as HTMLElement | null;
    await this.wake();
    return this.entry.choose(entry);
  }

  /** Steps into what the open card leads to. */
  gotoLink(): Promise<void> {
    return this.withPlace((place) => {
      this.closeModal();
      const outside = pageOf(place);
      this.outside.set(outside);
      this.picture.set(undefined);
      if (!outside) this.travel(place as DeliveredRoom);
      this.stepIn();
      // Keys walk there from now on.
      this.focus(() => document.getElementById(outside ? 'iframeOfGameOut' : GAME_FRAME));
    });
  }

  /** Shows in the band what the open card leads to. The card stays. */
  protected peek(): Promise<void> {
    return this.withPlace((place) => {
      this.loadRoom(place as DeliveredRoom);
      this.peeking.set(true);
    });
  }

  protected endPeek(): void {
    this.peeking.set(false);
    this.picture.set(undefined);
  }

  private async withPlace(use: (place: Place) => void): Promise<void> {
    if (this.entering()) return;
    const { socialRoom } = this.state;
    this.entering.set(true);
    try {
      const place = await this.entry.whereTo();
      if (socialRoom !== this.state.socialRoom) return;
      if (!place) return void this.page.dialogs.fail(this.page.text('FEED_GONE'));
      use(place);
    } catch (error) {
      console.error('A place could not be opened.', error);
      void this.page.dialogs.fail(this.page.text('FEED_NOT_FOUND'));
    } finally {
      this.entering.set(false);
    }
  }

  /** Shows a room where the page's world is. Flat ones are a picture; among somebody's posts so are models. */
  loadRoom(room: DeliveredRoom): void {
    const picture = pictureOf(room, this.option === 'profile');
    this.picture.set(picture);
    if (!picture) this.travel(room);
  }

  /** The page's world goes there as soon as it stands. */
  private travel(room: DeliveredRoom | string): void {
    this.next = room;
    this.go();
  }

  closeModal(): void {
    this.page.open.close('social-modal');
  }

  editSocial(): void {
    if (!this.entry.isMine) return;
    this.closeModal();
    void this.page.open.open('advertising-reload');
    void this.page.open.open('advertising-modal');
  }

  maximizeIframe(): void {
    this.wide.set(true);
    this.stepIn();
    void this.wake();
  }

  minimizeIframe(): void {
    this.comeOut();
    if (this.route.snapshot.fragment === INSIDE) this.goOut();
  }

  private stepIn(): void {
    this.whole.set(true);
    if (this.route.snapshot.fragment !== INSIDE) this.goOut = wayOut(() => this.location.back());
    this.nameInside(INSIDE);
  }

  private nameInside(fragment: string | undefined, replaceUrl = false): void {
    const { route: relativeTo } = this;
    void this.router.navigate([], { relativeTo, fragment, replaceUrl, queryParamsHandling: 'preserve' });
  }

  private comeOut(): void {
    this.whole.set(false);
    this.outside.set(undefined);
    this.next = undefined;
    if (this.state.room?.id !== this.threedroom) this.travel(this.threedroom);
    this.focus(() => this.from);
  }

  /** Once the page shows what has changed: until then one can't get there. */
  private focus(target: () => HTMLElement | null): void {
    afterNextRender(() => target()?.focus({ preventScroll: true }), { injector: this.injector });
  }

  private go(): void {
    const host = this.world()?.guide();
    if (!host || !this.next) return;
    void host.change(this.next);
    this.next = undefined;
  }
}

/** The page that shows a place, where the page's own world doesn't: another site, or a room on a flat picture. */
function pageOf(place: Place): string | undefined {
  if (place.link) return safeUrl(place.link) ?? 'about:blank';
  const isFlat = 'background2d' in place && place.background2d?.length;
  return isFlat ? roomAddress(DEFAULT_WORLD, place.id) : undefined;
}

function pictureOf(room: DeliveredRoom, alsoModels: boolean): string | undefined {
  const { background2d, background3d, photo } = room;
  const shown =
    background2d?.[0]?.bg || (alsoModels && background3d?.length && (background3d[0]?.img || photo));
  return shown ? safeUrl(shown) : undefined;
}
