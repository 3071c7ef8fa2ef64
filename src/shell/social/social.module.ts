import { NgModule } from '@angular/core';

/** The feed of rooms, profiles and uploads. A `feature.ts` beside this file says what it shows (see `Feature`). */
@NgModule()
export class SocialModule {}
