import { NgComponentOutlet } from '@angular/common';
import { Component, inject } from '@angular/core';
import { Openers } from './openers.service';

/** Stands once in the root view and holds the components that were loaded on demand. */
@Component({
  selector: 'kit-opener-outlet',
  imports: [NgComponentOutlet],
  template: `
    @for (part of openers.loaded; track part) {
      <ng-container [ngComponentOutlet]="part" />
    }
  `,
})
export class OpenerOutletComponent {
  protected readonly openers = inject(Openers);
}
