/*
 * Writes a number in the format of the language in use, beside a coin, and puts the word that
 * `zintelWord` gives for it into a span of its own.
 */
import { computed, Component, inject, input } from '@angular/core';
import { TranslationService } from '../../texts/translation.service';
import { zintelWord } from '../../texts/zintels';

/** An amount of the platform's money, with its coin. */
@Component({
  selector: 'kit-amount',
  template: `<img src="/assets/items/coin.webp" alt="" /><b>{{ written() }}</b
    ><span class="for-readers"> {{ word(value()) }}</span>`,
  styles: `
    :host {
      display: inline-flex;
      align-items: center;
      gap: 0.25em;
      white-space: nowrap;
    }

    img {
      width: 1.35em;
      height: 1.35em;
    }

    b {
      font-weight: 700;
      font-variant-numeric: tabular-nums;
    }
  `,
})
export class AmountComponent {
  readonly value = input.required<number>();
  /** Shows whether it came or went. */
  readonly signed = input(false);
  protected readonly word = zintelWord;
  private readonly texts = inject(TranslationService);
  protected readonly written = computed(() => {
    // In English, 1234.5 becomes "+1,234.5" when signed and "1,234.5" otherwise. Zero gets no sign
    // with `exceptZero`; negative numbers keep their minus either way.
    const signDisplay = this.signed() ? 'exceptZero' : 'auto';
    return this.value().toLocaleString(this.texts.inUse, { maximumFractionDigits: 2, signDisplay });
  });
}
