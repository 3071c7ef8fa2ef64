import { Component, inject } from '@angular/core';
import { loadConfig } from '../../backend/config';
import { Openers } from '../kit/openers/openers.service';
import { AccountService } from '../services/account.service';
import { AppDataService } from '../services/app-data.service';
import { SiteLanguage } from '../services/site-language';
import { TranslateModule } from '../texts/translate.module';
import { TranslationService } from '../texts/translation.service';
import './integration.texts';
import { loadScript } from '../services/load-script';
import { SocialGraph, type Medium, type SocialPage } from './social-graph';

interface Login {
  status: string;
  authResponse: { accessToken: string } | null;
}

/** The social network's browser library, as far as it is used here. */
interface SocialLibrary {
  init(settings: object): void;
  AppEvents: { logPageView(): void };
  getLoginStatus(answer: (login: Login) => void): void;
  login(answer: (login: Login) => void, settings: { scope: string }): void;
}
type SocialWindow = Window & { FB?: SocialLibrary; fbAsyncInit?: () => void };

const SCOPE = 'public_profile,email,pages_show_list,instagram_basic';
const EXAMPLES: Medium[] = [10, 10, 14].map((comments, i) => ({
  id: i + 1,
  comments,
  thumbnail: `/assets/site/${['plaza', 'door-plaza', 'door-lounge'][i]}.webp`,
}));

/** Connects a user's account of a social network and shows what their pages have posted. */
@Component({
  selector: 'instagram',
  imports: [TranslateModule],
  templateUrl: './instagram.component.html',
  styleUrl: './pages.css',
})
export class InstagramComponent {
  protected list: SocialPage[];
  protected medias: Medium[] = EXAMPLES;
  protected instaAccount?: string;
  protected connected = false;
  protected failed = false;
  /** Why nothing of the page chosen last can be shown. */
  protected fault = '';
  private readonly appData = inject(AppDataService);
  private readonly accounts = inject(AccountService);
  private readonly openers = inject(Openers);
  private readonly texts = inject(TranslationService);
  private graph?: SocialGraph;
  private readonly prepared = this.prepare().catch(() => void (this.failed = true));

  constructor() {
    inject(SiteLanguage).speak();
    this.list = [{ id: '123', name: this.texts.instant('SOCIAL_EXAMPLE') ?? '' }];
    void this.accounts.restore();
  }

  /** What is chosen here belongs to somebody's account. */
  protected async onFacebookButtonClicked(): Promise<void> {
    if (!(await this.accounts.restore())) return this.openers.open('registerSocialModal');
    await this.prepared;
    const { FB } = window as SocialWindow;
    const { social } = await loadConfig();
    if (!FB || !social) return void (this.failed = true);
    let login = await new Promise<Login>((answer) => FB.getLoginStatus(answer));
    if (login.status !== 'connected')
      login = await new Promise<Login>((answer) => FB.login(answer, { scope: SCOPE }));
    if (!login.authResponse) return;
    this.graph = new SocialGraph(social.graph, login.authResponse.accessToken);
    await this.getUserprofileDetails();
  }

  protected async selectAccount(page: SocialPage): Promise<void> {
    const user = this.appData.instagramUser;
    if (!this.graph || !user) return;
    // The page counts as chosen while the answer is on its way.
    this.instaAccount = '-';
    this.fault = '';
    try {
      const account = await this.graph.accountOf(page);
      this.instaAccount = account;
      if (account) user.instaAccount = account;
      else this.fault = `${page.name}: ${this.texts.instant('SOCIAL_NO_ACCOUNT')}`;
    } catch (error) {
      console.warn(error);
      this.instaAccount = undefined;
      this.fault = this.texts.instant('SOCIAL_UNREACHABLE')!;
    }
    if (this.instaAccount) await this.getMedias();
  }

  private async getUserprofileDetails(): Promise<void> {
    const user = this.appData.instagramUser;
    if (!user || !this.graph) return;
    this.connected = true;
    if (user.instaAccount) return this.getMedias();
    const pages = await this.quietly(this.graph.pages());
    if (pages?.length) this.list = pages;
  }

  /** They come as they are answered. */
  private async getMedias(): Promise<void> {
    const { graph } = this;
    const account = this.appData.instagramUser?.instaAccount;
    if (!graph || !account) return;
    const found = await this.quietly(graph.mediaOf(account));
    if (!found) return;
    const medias: Medium[] = (this.medias = []);
    await Promise.all(
      found.map(async (each) => {
        const medium = await this.quietly(graph.medium(each));
        if (medium) medias.push(medium);
      }),
    );
  }

  private async prepare(): Promise<void> {
    const { social } = await loadConfig();
    if (!social) return void (this.failed = true);
    const page = window as SocialWindow;
    page.fbAsyncInit = () => {
      page.FB!.init({ appId: social.appId, cookie: true, xfbml: true, version: 'v10.0' });
      page.FB!.AppEvents.logPageView();
    };
    await loadScript(social.script).catch(() => (this.failed = true));
  }

  private async quietly<T>(work: Promise<T>): Promise<T | undefined> {
    try {
      return await work;
    } catch (error) {
      console.warn(error);
      return undefined;
    }
  }
}
