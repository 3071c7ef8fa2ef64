import { NgModule } from '@angular/core';

/** The feed of rooms, profiles and uploads. Its dialogs are listed here (`lazyPart`). */
@NgModule({ providers: [] })
export class SocialModule {}
