import { Component, inject, type OnInit } from '@angular/core';
import { type ActivatedRouteSnapshot, NavigationEnd, NavigationError, Router } from '@angular/router';
import { AppDataService } from '../services/app-data.service';
import { SiteLanguage } from '../site/site-language';
import { TranslationService } from '../services/translation.service';

type Frame = 'site' | 'plain' | 'world';

@Component({
  selector: 'app-root',
  standalone: false,
  template: `
    <div id="main">
      @for (version of [language.switched]; track version) {
        @if (frame === 'site') {
          <header-component />
        }
        <main>
          <router-outlet />
          @if (nothingHere) {
            <nothing-here />
          }
        </main>
        @if (frame === 'site') {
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
  protected nothingHere = false;
  protected readonly language = inject(SiteLanguage);
  private readonly appData = inject(AppDataService);
  private readonly router = inject(Router);

  constructor() {
    inject(TranslationService).setDefaultLang('en');
    this.router.events.subscribe((event) => {
      if (event instanceof NavigationEnd)
        this.showFrame(frameOf(this.router.routerState.snapshot.root), false);
      if (event instanceof NavigationError && !this.router.navigated) {
        this.language.speak();
        this.showFrame('site', true);
      }
    });
  }

  ngOnInit(): void {
    this.appData.lazyLoadComplete = false;
  }

  private showFrame(frame: Frame, nothingHere: boolean): void {
    this.frame = frame;
    this.nothingHere = nothingHere;
    document.documentElement.dataset['place'] = frame === 'world' ? 'world' : 'page';
  }
}

function frameOf(route: ActivatedRouteSnapshot): Frame {
  const deepest = route.firstChild;
  return deepest ? frameOf(deepest) : ((route.data['frame'] as Frame | undefined) ?? 'plain');
}
