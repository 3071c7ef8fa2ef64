import { NgModule } from '@angular/core';

/** The companies' own sites. A `feature.ts` beside this file says what it shows (see `Feature`). */
@NgModule()
export class LandingPageModule {}
