import { Component, inject } from '@angular/core';
import { DialogComponent } from './dialog.component';
import { Dialogs } from './dialogs.service';

/** Stands once in the root view and shows the open message boxes. */
@Component({
  selector: 'kit-dialog-stack',
  imports: [DialogComponent],
  template: `
    @for (dialog of dialogs.stack; track dialog) {
      <kit-dialog [dialog]="dialog" />
    }
  `,
})
export class DialogStackComponent {
  protected readonly dialogs = inject(Dialogs);
}
