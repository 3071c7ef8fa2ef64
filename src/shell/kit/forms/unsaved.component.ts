import { Component, input } from '@angular/core';
import { TranslatePipe } from '../../texts/translate.pipe';
import '../kit.texts';
import type { Typed } from './typed';

/** Says that a form holds something that isn't saved, as whoever comes back to it may have forgotten, and drops it. */
@Component({
  selector: 'kit-unsaved',
  imports: [TranslatePipe],
  template: `
    @if (isWaiting()) {
      <span role="status">{{ 'KIT_UNSAVED' | translate }}</span>
      <button type="button" class="text-button" (click)="typed().drop()">
        {{ 'KIT_DISCARD' | translate }}
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      column-gap: var(--gap-2);
      color: var(--muted);
      font-size: var(--size-small);
    }

    :host:empty {
      display: none;
    }
  `,
})
export class UnsavedComponent {
  readonly typed = input.required<Pick<Typed<object>, 'changes' | 'drop'>>();

  protected isWaiting(): boolean {
    return Object.keys(this.typed().changes()).length > 0;
  }
}
