import { NgModule } from '@angular/core';

/** The companies' back office. A `feature.ts` beside this file says what it shows (see `Feature`). */
@NgModule()
export class OfficeModule {}
