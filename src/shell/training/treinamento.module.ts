import { NgModule } from '@angular/core';

/** The training portal. Its dialogs are listed here (`lazyPart`). */
@NgModule({ providers: [] })
export class TreinamentoModule {}
