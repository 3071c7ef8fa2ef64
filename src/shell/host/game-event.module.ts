import { NgModule } from '@angular/core';
import { GameEventRoutingModule } from './game-event-routing.module';

/** The world host and all that opens over a world. Its dialogs are listed here (`lazyPart`). */
@NgModule({ imports: [GameEventRoutingModule], providers: [] })
export class GameEventModule {}
