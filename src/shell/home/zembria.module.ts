import { NgModule } from '@angular/core';

/** The front door. */
@NgModule({})
export class ZembriaModule {}
