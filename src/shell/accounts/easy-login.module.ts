import { NgModule } from '@angular/core';
import { lazyPart } from '../kit/openers/lazy-part';
import type { Nothing } from '../kit/openers/screens';
import type { Takes } from '../services/takes';

declare module '../kit/openers/screens' {
  interface Screens {
    /** On its half for logging in, or on that for signing up. */
    registerSocialModal: Partial<Takes<'loginTab'>>;
    /** Offers the `object`’s avatar, or the way to make one. */
    noAvatarModal: Partial<Takes<'object'>>;
    redrawAvatar: Partial<Takes<'object'>>;
    checkVideoModal: Nothing;
    checkVideoReload: Nothing;
  }
}

/** Accounts: login, profile, avatar. */
@NgModule({
  providers: [
    lazyPart({
      modals: ['registerSocialModal'],
      load: async () => (await import('./login/game-userlogin-modal.component')).GameUserLoginModalComponent,
    }),
    lazyPart({
      modals: ['noAvatarModal'],
      reload: 'redrawAvatar',
      load: async () => (await import('./no-avatar/no-avatar-modal.component')).NoAvatarModalComponent,
    }),
    lazyPart({
      modals: ['checkVideoModal'],
      reload: 'checkVideoReload',
      load: async () => (await import('./device-check/check-video-modal.component')).CheckVideoModalComponent,
    }),
  ],
})
export class EasyLoginModule {}
