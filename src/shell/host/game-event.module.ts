import { NgModule } from '@angular/core';
import { lazyPart } from '../kit/openers/lazy-part';
import type { Nothing } from '../kit/openers/screens';
import type { Takes } from '../services/takes';
import { GameEventRoutingModule } from './game-event-routing.module';

declare module '../kit/openers/screens' {
  interface Screens {
    emojisModal: Nothing;
    userInteractionModal: Takes<'friendOnEvent'>;
    userInteractionModalClick: Partial<Takes<'friendOnEvent'>>;
    /** The room’s meeting has another name, aim or lock. */
    meetingRoomChangeForm: Nothing;
  }
}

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
      reload: 'userInteractionModalClick',
      load: async () =>
        (await import('./requests/user-interaction-modal.component')).UserInteractionModalComponent,
    }),
  ],
})
export class GameEventModule {}
