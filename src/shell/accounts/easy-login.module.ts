import { NgModule } from '@angular/core';
import { lazyPart } from '../kit/openers/lazy-part';

/** Accounts: login, profile, avatar. */
@NgModule({
  providers: [
    lazyPart({
      modals: ['registerSocialModal'],
      load: async () => (await import('./login/game-userlogin-modal.component')).GameUserLoginModalComponent,
    }),
    lazyPart({
      modals: ['noAvatarModal'],
      buttons: ['redrawAvatar'],
      load: async () => (await import('./no-avatar/no-avatar-modal.component')).NoAvatarModalComponent,
    }),
    lazyPart({
      modals: ['checkVideoModal'],
      buttons: ['checkVideoReload'],
      load: async () => (await import('./device-check/check-video-modal.component')).CheckVideoModalComponent,
    }),
  ],
})
export class EasyLoginModule {}
