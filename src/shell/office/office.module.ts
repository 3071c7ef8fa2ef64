import { NgModule } from '@angular/core';

/** The companies' back office. Its one screen comes with its route. */
@NgModule()
export class OfficeModule {}
