import { NgModule } from '@angular/core';

/** The companies' own sites. Its dialogs are listed here (`lazyPart`). */
@NgModule({ providers: [] })
export class LandingPageModule {}
