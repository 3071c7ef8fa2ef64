import { Location } from '@angular/common';
import { Component, inject, type OnInit } from '@angular/core';
import { type ActivatedRouteSnapshot, NavigationEnd, NavigationError, Router } from '@angular/router';
import { Toasts } from '../kit/toasts/toasts.service';
import { untilBack } from '../kit/toasts/until-back';
import { AppDataService } from '../services/app-data.service';
import { SiteLanguage } from '../services/site-language';
import { TranslationService } from '../texts/translation.service';

/** The router's own number for an address that matches no route. */
const NO_ROUTE = 4002;

type Frame = 'site' | 'plain' | 'world';

@Component({
  selector: 'app-root',
  standalone: false,
  template: `
    <div id="main">
      @for (version of [language.switched]; track version) {
        @if (frame === 'site' && !isFramed) {
          <header-component />
        }
        <main>
          <router-outlet />
          @if (missing) {
            <nothing-here [notLoaded]="missing === 'screen'" />
          }
        </main>
        @if (frame === 'site' && !isFramed) {
          <footer-component />
        }
      }
    </div>
    <kit-opener-outlet />
    <kit-dialog-stack />
    <kit-toasts />
  `,
})
export class AppComponent implements OnInit {
  /** Set once the first screen stands, so that header and footer speak the language the screen has chosen. */
  protected frame?: Frame;
  /** What the first address lacks: a route, or a screen that can be loaded. */
  protected missing?: 'route' | 'screen';
  /** A page that is shown within a room, or another site, offers no way into a room, and none to log out. */
  protected readonly isFramed = window.parent !== window;
  protected readonly language = inject(SiteLanguage);
  private readonly appData = inject(AppDataService);
  private readonly router = inject(Router);
  private readonly location = inject(Location);
  private readonly toasts = inject(Toasts);
  private readonly texts = inject(TranslationService);

  constructor() {
    this.texts.setDefaultLang('en');
    this.router.events.subscribe((event) => {
      if (event instanceof NavigationEnd) this.showFrame(frameOf(this.router.routerState.snapshot.root));
      if (event instanceof NavigationError) this.failed(event);
    });
  }

  ngOnInit(): void {
    this.appData.lazyLoadComplete = false;
  }

  private failed({ url, error }: NavigationError): void {
    const unknown = (error as { code?: unknown } | undefined)?.code === NO_ROUTE;
    if (!this.router.navigated) {
      // The room's name and photo stand there until its screen comes, which takes them away.
      document.getElementById('goingTo')?.remove();
      // The router has taken the address back, but it is what a reload is to try again.
      this.location.replaceState(url);
      this.showFrame('site', unknown ? 'route' : 'screen');
    } else if (!unknown) void this.loadPage(url);
  }

  /** The server was away, or has newer screens by now under other names. Whoever has gone elsewhere meanwhile stays there. */
  private async loadPage(url: string): Promise<void> {
    const from = this.router.url;
    await untilBack(this.toasts, this.texts);
    if (this.router.url === from) window.location.assign(url);
  }

  private showFrame(frame: Frame, missing?: 'route' | 'screen'): void {
    this.frame = frame;
    if (frame !== 'world') window.frameAhead?.end();
    this.missing = missing;
    document.documentElement.dataset['place'] = frame === 'world' ? 'world' : 'page';
  }
}

function frameOf(route: ActivatedRouteSnapshot): Frame {
  const deepest = route.firstChild;
  return deepest ? frameOf(deepest) : ((route.data['frame'] as Frame | undefined) ?? 'plain');
}
