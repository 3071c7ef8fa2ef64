/*
 * Shows one button for each entry of `DESK_THINGS` and emits the entry that was clicked; what
 * happens with it is up to the parent. The parent may pass a `stamp`, which is appended to each
 * button's element id: with "7", the text document's button is `docs7`, and without one it is
 * `docs`.
 */
import { Component, input, output } from '@angular/core';
import { TranslateModule } from '../../texts/translate.module';
import { DESK_THINGS, type DeskThing } from './things';

/** Notes and documents to choose from. */
@Component({
  selector: 'desk-shelf',
  imports: [TranslateModule],
  template: `
    @for (thing of things; track thing.id) {
      <button type="button" [id]="thing.id + stamp()" (click)="chosen.emit(thing)">
        <img alt="" width="50" height="50" [src]="thing.picture" />
        {{ thing.text | translate }}
      </button>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(5.5rem, 1fr));
    }

    button {
      display: grid;
      justify-items: center;
      gap: var(--gap-2);
      padding: var(--gap-3) var(--gap-1);
      border: 0;
      border-radius: var(--radius);
      background: none;
      color: inherit;
      font: inherit;
      cursor: pointer;
    }

    button:hover {
      background: var(--surface-2);
    }

    img {
      object-fit: contain;
    }
  `,
  host: { class: 'sheet-body' },
})
export class DeskShelfComponent {
  /** Tells the buttons of this opening from those of earlier ones. */
  readonly stamp = input('');
  /**
   * Carries the whole entry, so the parent has its recipe and type without looking them up.
   */
  readonly chosen = output<DeskThing>();
  protected readonly things = DESK_THINGS;
}
