import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { switchMap } from 'rxjs';
import { isGuest } from '../../../model/ids';
import { DEFAULT_ROOM, DEFAULT_WORLD } from '../../../model/platform';
import { roomPicture } from '../../../model/room';
import { safeUrl } from '../../../model/safe-url';
import { Dialogs } from '../../kit/dialogs/dialogs.service';
import { Openers } from '../../kit/openers/openers.service';
import { AccountService } from '../../services/account.service';
import { AppDataService } from '../../services/app-data.service';
import { CompanyService } from '../../services/company.service';
import { TranslationService } from '../../texts/translation.service';
import { SiteLanguage } from '../../services/site-language';
import '../../texts/accounts.texts';
import '../../texts/welcome.texts';
import { TranslateModule } from '../../texts/translate.module';
import { avatarAddress } from '../avatar-address';
import { DeviceCheckComponent } from '../device-check/device-check.component';

const RECEPTION = '1601478396713';

/** The page before a room: who you are, whether camera and sound work, and the way in. */
@Component({
  selector: 'checkvideo',
  imports: [DeviceCheckComponent, TranslateModule],
  templateUrl: './check-video.component.html',
  styleUrl: './check-video.component.css',
})
export class CheckVideoComponent {
  protected readonly appData = inject(AppDataService);
  private readonly accounts = inject(AccountService);
  private readonly records = inject(CompanyService);
  private readonly dialogs = inject(Dialogs);
  private readonly openers = inject(Openers);
  private readonly texts = inject(TranslationService);

  constructor() {
    inject(SiteLanguage).speak();
    this.appData.page = 'welcome';
    if (navigator.userAgent.toLowerCase().includes('android')) this.appData.android = true;
    void this.meetUser();
    inject(ActivatedRoute)
      .queryParamMap.pipe(
        switchMap((query) => {
          void this.loadRoom(query.get('room'));
          return this.records.getEventById(query.get('event') || DEFAULT_WORLD);
        }),
        takeUntilDestroyed(),
      )
      .subscribe((event) => {
        this.appData.event = event ?? null;
        // One is in the default world anyway. Any other event has a list of those who come.
        if (event && String(event.id) !== DEFAULT_WORLD) this.appData.eventToGo = event;
      });
  }

  protected get openingVideo(): string | undefined {
    return safeUrl(this.appData.room?.openingVideo);
  }

  /** What the room looks like: whichever picture its record has, or the event's. */
  protected get picture(): string | undefined {
    const { room, event } = this.appData;
    return (room && roomPicture(room)) || safeUrl(event?.thumbnail);
  }

  protected get loggedIn(): boolean {
    const user = this.appData.instagramUser;
    return !!user && !isGuest(user.uid);
  }

  /** Always into the default world, whatever event the address names. */
  protected gotoVantora(): void {
    const room = this.appData.room?.id;
    location.replace(`/gameevent/${DEFAULT_WORLD}${room ? `?room=${room}` : ''}`);
  }

  protected openAvatar(): void {
    location.replace(avatarAddress(this.appData));
  }

  /** The profile says whether anything is missing, and puts the user on the event's list. */
  protected openProfile(): void {
    void this.openers.open('profileModal');
  }

  protected openRegister(): void {
    void this.openers.open('registerSocialModal');
  }

  private async meetUser(): Promise<void> {
    const stored = await this.accounts.restore();
    if (!stored) return;
    void this.accounts.refresh();
    if (stored.shouldResetPassword) await this.askForNewPassword(stored.email ?? '');
  }

  private async askForNewPassword(email: string): Promise<void> {
    await this.dialogs.ask({
      title: this.texts.instant('RESET_NEEDED_TITLE'),
      text: this.texts.instant('RESET_NEEDED_TEXT'),
    });
    try {
      await this.accounts.resetPassword(email);
    } catch {
      await this.dialogs.fail(this.texts.instant('GAME_USERLOGIN_COMPONENT_13'));
      return;
    }
    // Should this fail, the next visit asks again.
    this.accounts.change({ shouldResetPassword: false }).catch((error: unknown) => console.warn(error));
    await this.dialogs.succeed(this.texts.instant('GAME_USERLOGIN_COMPONENT_12'));
  }

  /** Where no room is named people come through the reception, or to the plaza where there is none. */
  private async loadRoom(named: string | null): Promise<void> {
    this.appData.room = named
      ? await this.readRoom(named)
      : ((await this.readRoom(RECEPTION)) ?? (await this.readRoom(DEFAULT_ROOM)));
  }

  private readRoom(id: string) {
    return this.records.rooms.load(id).catch(() => undefined);
  }
}
