import { NgModule } from '@angular/core';

/** Room media, characters' dialogs and the assistant. A `feature.ts` beside this file says what it shows (see `Feature`). */
@NgModule()
export class ModalModule {}
