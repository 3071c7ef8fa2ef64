import { enableProdMode } from '@angular/core';
import { platformBrowser } from '@angular/platform-browser';
import { fetchRoomAhead } from '../backend/entrance';
import { leaveForWorld } from '../bridge/room-ahead';
import { AppModule } from './app/app.module';
import { environment } from './environment';
import { guardSecondClicks } from './kit/second-click';
import { declareLanguage } from './services/site-language';

if (environment.production) enableProdMode();
guardSecondClicks();

const room = new URLSearchParams(location.search).get('room');
// A company's site names its room in the address as well, and may never be left for it.
if (room && !location.pathname.startsWith('/landing')) leaveForWorld(room, fetchRoomAhead(room));

if (/^\/game(event)?(\/|$)/.test(location.pathname)) {
  // Else the browser sets about offering a translation of a page that will speak its user's language.
  declareLanguage();
  // The router would ask for the screen only after everything else has started.
  import('./host/game-event.component').catch(() => undefined);
}

platformBrowser()
  .bootstrapModule(AppModule)
  .catch((error: unknown) => console.error(error));
