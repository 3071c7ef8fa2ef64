import { NgModule } from '@angular/core';

/** The companies’ own sites. */
@NgModule()
export class LandingPageModule {}
