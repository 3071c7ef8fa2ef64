/*
 * Shows the effect of a text's or water's settings by turning them into CSS. Each change of
 * `param` goes through `readParam` into computed values, which the template binds as styles.
 */
import { Component, computed, input } from '@angular/core';
import { readParam } from '../../../../model/actions';
import type { Values } from '../../../../model/actions/fields/field';

/** A text as its panel shows it, or the colour of water from above, while the settings are changed. */
@Component({
  selector: 'look-preview',
  template: `
    @if (of() === 'text') {
      @let panel = text();
      <p
        [style.color]="panel.color"
        [style.text-align]="panel.textAlign"
        [style.padding]="4 * panel.padding + 0.5 + 'em'"
        [style.background]="background()"
      >
        {{ panel.text || '…' }}
      </p>
    } @else {
      <div id="waterPreview" [style.background]="water()"></div>
    }
  `,
  styles: `
    :host {
      display: grid;
      place-items: center;
      min-height: 6rem;
      border-radius: var(--radius);
      overflow: hidden;
      background: linear-gradient(#a9c7e8, #dfe9f2 70%, #b9c3a5 70%);
    }

    p {
      max-width: 90%;
      margin: 0.5rem;
      border-radius: 0.35em;
      font-size: var(--size-lead);
      font-weight: 600;
      white-space: pre-wrap;
    }

    div {
      width: 100%;
      height: 100%;
    }
  `,
})
export class LookPreviewComponent {
  readonly of = input.required<'text' | 'water'>();
  readonly param = input.required<Values>();

  /**
   * Worked out only when the template asks, so settings of water aren't read as those of a text.
   * The template adds up the padding before it appends the unit: 0.1 gives 0.9em.
   */
  protected readonly text = computed(() => readParam('text', this.param()));
  protected readonly background = computed(() => {
    const { backgroundColor, backgroundOpacity } = this.text();
    // Only the panel fades, not its letters: an opacity of 0.4 mixes 40% of the colour with
    // transparency.
    return `color-mix(in srgb, ${backgroundColor} ${backgroundOpacity * 100}%, transparent)`;
  });
  protected readonly water = computed(() => {
    const { waterColor } = readParam('water', this.param());
    // The plain colour fills the first 55%, then runs into white at the lower edge.
    return `linear-gradient(${waterColor} 0% 55%, #ffffff 100%)`;
  });
}
