import { enableProdMode } from '@angular/core';
import { platformBrowser } from '@angular/platform-browser';
import { fetchRoomAhead } from '../backend/entrance';
import { leaveForWorld } from '../bridge/room-ahead';
import { AppModule } from './app/app.module';
import { environment } from './environment';

if (environment.production) enableProdMode();

const room = new URLSearchParams(location.search).get('room');
if (room) leaveForWorld(room, fetchRoomAhead(room));

platformBrowser()
  .bootstrapModule(AppModule)
  .catch((error: unknown) => console.error(error));
