import { NgModule } from '@angular/core';

/** The companies' back office. Its dialogs are listed here (`lazyPart`). */
@NgModule({ providers: [] })
export class OfficeModule {}
