import { NgModule } from '@angular/core';
import { DialogStackComponent } from './dialogs/dialog-stack.component';
import { OpenerOutletComponent } from './openers/opener-outlet.component';
import { ToastsComponent } from './toasts/toasts.component';

/** What the root view holds of the kit. Screens import the kit's single components instead. */
@NgModule({
  imports: [DialogStackComponent, OpenerOutletComponent, ToastsComponent],
  exports: [DialogStackComponent, OpenerOutletComponent, ToastsComponent],
})
export class KitModule {}
