/*
 * Draws a centred column from an optional icon, a bold heading, an optional line of text and
 * whatever the caller puts inside the element. It keeps no state of its own: what shows follows
 * from the inputs.
 */
import { Component, input } from '@angular/core';
import { IconComponent } from '../icon/icon.component';
import type { IconName } from '../icon/icons';

/** Stands where there is nothing yet and says what to do about it; a button for that goes inside. */
@Component({
  selector: 'kit-empty',
  imports: [IconComponent],
  template: `
    @if (icon(); as name) {
      <kit-icon [name]="name" />
    }
    <b>{{ heading() }}</b>
    @if (text()) {
      <p>{{ text() }}</p>
    }
    <ng-content />
  `,
  styles: `
    :host {
      display: grid;
      justify-items: center;
      gap: var(--gap-2);
      max-width: 24rem;
      margin: 0 auto;
      padding: var(--gap-5) var(--gap-3);
      text-align: center;
    }

    kit-icon {
      color: var(--muted);
      font-size: 1.75rem;
    }

    b {
      font-size: var(--size-lead);
      line-height: 1.25;
    }

    p {
      margin-bottom: var(--gap-2);
      color: var(--muted);
    }
  `,
})
export class EmptyComponent {
  /**
   * Has to be bound, yet may be undefined: the bold element is drawn even then, only without
   * words.
   */
  readonly heading = input.required<string | undefined>();
  readonly text = input<string>();
  readonly icon = input<IconName>();
}
