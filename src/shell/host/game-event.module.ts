import { NgModule } from '@angular/core';
import { lazyPart } from '../kit/openers/lazy-part';
import { GameEventRoutingModule } from './game-event-routing.module';

/** The world host and all that opens over a world. Its dialogs are listed here. */
@NgModule({
  imports: [GameEventRoutingModule],
  providers: [
    lazyPart({
      modals: ['emojisModal'],
      load: async () => (await import('./emojis/emojis-modal.component')).EmojiModalComponent,
    }),
    lazyPart({
      modals: ['userInteractionModal'],
      buttons: ['userInteractionModalClick'],
      load: async () =>
        (await import('./requests/user-interaction-modal.component')).UserInteractionModalComponent,
    }),
  ],
})
export class GameEventModule {}
