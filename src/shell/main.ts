import { enableProdMode } from '@angular/core';
import { platformBrowser } from '@angular/platform-browser';
import { guardPresses } from '../look/presses/guard';
import { AppModule } from './app/app.module';
import { environment } from './environment';
import { holdStillWhilePressed } from './kit/steady-press';
import { declareLanguage } from './services/declared-language';

if (environment.production) enableProdMode();
guardPresses();
holdStillWhilePressed();

void begin().catch((error: unknown) => console.error(error));

async function begin(): Promise<void> {
  // The browser may have kept this script, and not yet read the page.
  if (document.readyState === 'loading')
    await new Promise((resolve) => document.addEventListener('readystatechange', resolve, { once: true }));
  if (/^\/game(event)?(\/|$)/.test(location.pathname)) {
    // Else the browser sets about offering a translation of a page that will speak its user's language.
    declareLanguage();
    // The router would ask for the screen only after everything else has started.
    import('./host/game-event.component').catch(() => undefined);
  }
  await platformBrowser().bootstrapModule(AppModule);
}
