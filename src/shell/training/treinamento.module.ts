import { NgModule } from '@angular/core';

/** The training portal. A `feature.ts` beside this file says what it shows (see `Feature`). */
@NgModule()
export class TreinamentoModule {}
