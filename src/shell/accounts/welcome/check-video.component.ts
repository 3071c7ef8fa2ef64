import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { switchMap } from 'rxjs';
import { watchEvent } from '../../../backend/records/events';
import { isGuest } from '../../../model/ids';
import { DEFAULT_ROOM, DEFAULT_WORLD } from '../../../model/platform';
import { roomPicture, viewOf } from '../../../model/room';
import { safeUrl } from '../../../model/safe-url';
import { Page } from '../../services/page';
import { SiteLanguage } from '../../services/site-language';
import '../../texts/accounts.texts';
import '../../texts/welcome.texts';
import { TranslateModule } from '../../texts/translate.module';
import { avatarAddress } from '../avatar-address';
import { DeviceCheckComponent } from '../device-check/device-check.component';

const ONLOOKER = '-1';
const RECEPTION = '1601478396713';

/** The page before a room: who you are, whether camera and sound work, and the way in. */
@Component({
  selector: 'checkvideo',
  imports: [DeviceCheckComponent, TranslateModule],
  templateUrl: './check-video.component.html',
  styleUrl: './check-video.component.css',
  host: { '(window:roomReady)': 'stands.set(true)' },
})
export class CheckVideoComponent {
  private readonly page = inject(Page);
  protected readonly state = this.page.state;
  /** What is seen through the window has been drawn. */
  protected readonly stands = signal(false);

  constructor() {
    inject(SiteLanguage).speak();
    this.state.page = 'welcome';
    if (navigator.userAgent.toLowerCase().includes('android')) this.state.android = true;
    void this.meetUser();
    inject(ActivatedRoute)
      .queryParamMap.pipe(
        switchMap((query) => {
          void this.loadRoom(query.get('room'));
          return watchEvent(this.page.backend, query.get('event') || DEFAULT_WORLD);
        }),
        takeUntilDestroyed(),
      )
      .subscribe((event) => {
        this.state.event = event ?? null;
        // One is in the default world anyway. Any other event has a list of those who come.
        if (event && String(event.id) !== DEFAULT_WORLD) this.state.eventToGo = event;
      });
  }

  protected get openingVideo(): string | undefined {
    return safeUrl(this.state.room?.openingVideo);
  }

  /** What the room looks like: whichever picture its record has, or the event's. */
  protected get picture(): string | undefined {
    const { room, event } = this.state;
    return (room && roomPicture(room)) || safeUrl(event?.thumbnail);
  }

  /**
   * Of a plot there is no photo but one of its ground: one looks in at what stands there by now. Nobody there sees who
   * looks, since that is nobody whom the session knows.
   */
  protected get window(): string {
    const { room } = this.state;
    return room && !room.photo && room.nft && viewOf(room) === 'flat'
      ? `/gamephoto.html?${new URLSearchParams({ room: room.id, uid: ONLOOKER })}`
      : '';
  }

  protected get loggedIn(): boolean {
    const user = this.state.instagramUser;
    return !!user && !isGuest(user.uid);
  }

  /** Always into the default world, whatever event the address names. */
  protected gotoVantora(): void {
    const room = this.state.room?.id;
    location.replace(`/gameevent/${DEFAULT_WORLD}${room ? `?room=${room}` : ''}`);
  }

  protected openAvatar(): void {
    location.replace(avatarAddress(this.state));
  }

  /** The profile says whether anything is missing, and puts the user on the event's list. */
  protected openProfile(): void {
    void this.page.open.open('profileModal');
  }

  protected openRegister(): void {
    void this.page.open.open('registerSocialModal');
  }

  private async meetUser(): Promise<void> {
    const stored = await this.page.accounts.restore();
    if (!stored) return;
    void this.page.accounts.refresh();
    if (stored.shouldResetPassword) await this.askForNewPassword(stored.email ?? '');
  }

  private async askForNewPassword(email: string): Promise<void> {
    await this.page.dialogs.ask({
      title: this.page.text('RESET_NEEDED_TITLE'),
      text: this.page.text('RESET_NEEDED_TEXT'),
    });
    try {
      await this.page.accounts.resetPassword(email);
    } catch {
      await this.page.dialogs.fail(this.page.text('GAME_USERLOGIN_COMPONENT_13'));
      return;
    }
    // Should this fail, the next visit asks again.
    this.page.accounts.change({ shouldResetPassword: false }).catch((error: unknown) => console.warn(error));
    await this.page.dialogs.succeed(this.page.text('GAME_USERLOGIN_COMPONENT_12'));
  }

  /** Where no room is named people come through the reception, or to the plaza where there is none. */
  private async loadRoom(named: string | null): Promise<void> {
    this.state.room = named
      ? await this.readRoom(named)
      : ((await this.readRoom(RECEPTION)) ?? (await this.readRoom(DEFAULT_ROOM)));
  }

  private readRoom(id: string) {
    return this.page.backend.rooms.load(id).catch(() => undefined);
  }
}
