import { NgModule } from '@angular/core';

/** Room media, characters' dialogs and the assistant. Its dialogs are listed here (`lazyPart`). */
@NgModule({ providers: [] })
export class ModalModule {}
