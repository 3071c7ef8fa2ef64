import { NgModule } from '@angular/core';

/** The companies’ training portal. */
@NgModule()
export class TreinamentoModule {}
