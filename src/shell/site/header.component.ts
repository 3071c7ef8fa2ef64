import { Component, inject } from '@angular/core';
import { Router, RouterLink } from '@angular/router';
import { reload } from '../../backend/server-back';
import { isGuest } from '../../model/ids';
import { DEFAULT_ROOM, DEFAULT_WORLD } from '../../model/platform';
import type { Language } from '../../model/user';
import { PRODUCT } from '../kit/brand/brand';
import { LogoComponent } from '../kit/brand/logo.component';
import { Dialogs } from '../kit/dialogs/dialogs.service';
import { IconComponent } from '../kit/icon/icon.component';
import { Openers } from '../kit/openers/openers.service';
import { AccountService } from '../services/account.service';
import { AppDataService } from '../services/app-data.service';
import { TranslationService } from '../texts/translation.service';
import '../texts/site.texts';
import { TranslateModule } from '../texts/translate.module';
import { wantsToLogOut } from '../services/log-out';
import { SiteLanguage } from '../services/site-language';

/** The site's header. Its one button leads in: to the login, into the world, or to the user's profile. */
@Component({
  selector: 'header-component',
  imports: [RouterLink, LogoComponent, IconComponent, TranslateModule],
  templateUrl: './header.component.html',
  styleUrl: '../../look/site-header.css',
})
export class HeaderComponent {
  protected readonly product = PRODUCT;
  protected readonly languages: Language[] = ['pt', 'es', 'en'];
  protected readonly texts = inject(TranslationService);
  protected readonly language = inject(SiteLanguage);
  private readonly appData = inject(AppDataService);
  private readonly accounts = inject(AccountService);
  private readonly dialogs = inject(Dialogs);
  private readonly openers = inject(Openers);
  private readonly router = inject(Router);

  constructor() {
    if (this.accounts.mayBeLoggedIn) void this.accounts.restore();
    const sentHere = location.hash;
    if (sentHere !== '#login' && sentHere !== '#elsewhere') return;
    history.replaceState(history.state, '', location.pathname + location.search);
    // Pages outside of the shell send people here to log in; worlds, when their account has come in elsewhere.
    if (sentHere === '#login') void this.enter();
    else
      void this.dialogs.ask({
        title: this.texts.instant('ACCOUNT_ELSEWHERE'),
        text: this.texts.instant('ACCOUNT_ELSEWHERE_TEXT'),
      });
  }

  protected get loggedIn(): boolean {
    return this.accounts.loggedIn;
  }

  protected get LoginEnter(): string | undefined {
    return this.texts.instant(!this.loggedIn ? 'LOGIN_SIGNUP' : this.opensProfile ? 'PROFILE' : 'SITE_PLAZA');
  }

  protected async enter(): Promise<void> {
    const user = await this.accounts.restore();
    if (!user || isGuest(user.uid)) {
      await this.openers.open('registerSocialModal');
    } else if (this.opensProfile) {
      await this.openers.open('profileModal');
    } else {
      document.getElementById('main')?.style.removeProperty('height');
      if (String(user.event ?? '') !== DEFAULT_WORLD)
        Object.assign(user, { event: DEFAULT_WORLD, room: DEFAULT_ROOM });
      // Without its name it would be the room where they were last.
      await this.router.navigate(['game'], { queryParams: { room: DEFAULT_ROOM } });
    }
  }

  /** The page starts anew, so that nothing of the user is left on it. */
  protected async logOut(): Promise<void> {
    if (!(await wantsToLogOut(this.dialogs, (key) => this.texts.instant(key)))) return;
    await this.accounts.logOut();
    await reload();
  }

  /** On the front page the button of logged-in users leads into the world, elsewhere to their profile. */
  private get opensProfile(): boolean {
    return this.appData.page !== '' && this.openers.knows('profileModal');
  }
}
