/*
 * Lays out a phone screen as a column: a header with the name, the content, and whatever was
 * marked `foot`. Only the content scrolls, so header and foot stay in sight however long it grows.
 * Parts are placed by the attributes `lead`, `tools` and `foot`, and anything unmarked goes into
 * the content. In a low container the header shrinks to leave more room.
 */
import { Component, input } from '@angular/core';

/** A screen of the phone: its name, what it can do beside it (`tools`), what it shows, and what stays below (`foot`). */
@Component({
  selector: 'phone-page',
  template: `
    <header>
      <ng-content select="[lead]" />
      <h2>{{ heading() }}</h2>
      <ng-content select="[tools]" />
    </header>
    <div class="content"><ng-content /></div>
    <ng-content select="[foot]" />
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      height: 100%;
    }

    header {
      display: flex;
      align-items: center;
      gap: var(--gap-2);
      min-height: 3.5rem;
      padding: var(--gap-2) var(--gap-3) var(--gap-1) var(--gap-4);
    }

    h2 {
      flex: 1;
      min-width: 0;
      font-size: 1.375rem;
      overflow: hidden;
      text-overflow: ellipsis;
      white-space: nowrap;
    }

    .content {
      flex: 1;
      display: flex;
      flex-direction: column;
      gap: var(--gap-3);
      min-height: 0;
      padding: var(--gap-1) var(--gap-3) var(--gap-3);
      overflow-y: auto;
      overscroll-behavior: contain;
    }

    @container world (max-height: 30rem) {
      header {
        min-height: 2.75rem;
        padding-block: 0;
      }

      h2 {
        font-size: var(--size-lead);
      }
    }
  `,
})
export class PhonePageComponent {
  /**
   * Must be bound, but may be undefined, as for a text that isn't there yet; the heading is then
   * blank.
   */
  readonly heading = input.required<string | undefined>();
}
