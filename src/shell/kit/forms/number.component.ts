import { booleanAttribute, Component, computed, inject, input, model, signal } from '@angular/core';
import { amountFrom, numberFault, numberFrom } from '../../../model/typed-number';
import { DecimalPipe } from '../../texts/decimal.pipe';
import { TranslationService } from '../../texts/translation.service';
import { asControl, ControlBase } from './control';
import { FieldComponent } from './field.component';
import { within } from './within';

/**
 * A number, with the reader's comma or point; the arrows change it by a step. An emptied field goes back to what it held,
 * unless `optional` lets it hold nothing. What is beyond the limits becomes the nearest number that they allow. A `strict`
 * field, such as a price, says instead what is wrong, and holds NaN until that is put right. In a field for `money`,
 * or for how many of something, a thousand may be typed as "1.000".
 */
@Component({
  selector: 'kit-number',
  imports: [DecimalPipe, FieldComponent],
  template: `
    <kit-field [label]="label()" [hint]="hint()" [fault]="fault() ?? wrong()">
      <span class="with-unit">
        <input
          #field
          class="input"
          role="spinbutton"
          autocomplete="off"
          [value]="typed() ?? refused() ?? (value() | decimal)"
          [attr.inputmode]="min()! >= 0 ? 'decimal' : null"
          [attr.aria-valuemin]="min()"
          [attr.aria-valuemax]="max()"
          [attr.aria-valuenow]="value()"
          [disabled]="disabled() || off()"
          (input)="type(field.value)"
          (change)="settle(field.value)"
          (keydown.arrowup)="by(1, $event)"
          (keydown.arrowdown)="by(-1, $event)"
          (blur)="left()"
        />
        @if (unit()) {
          <span aria-hidden="true">{{ unit() }}</span>
        }
      </span>
    </kit-field>
  `,
  styles: `
    .with-unit {
      position: relative;
    }

    .with-unit span {
      position: absolute;
      inset: 0 var(--gap-3) 0 auto;
      display: grid;
      align-items: center;
      color: var(--muted);
      pointer-events: none;
    }
  `,
  providers: [asControl(() => NumberComponent)],
})
export class NumberComponent<Value extends number | undefined = number> extends ControlBase<Value> {
  readonly value = model<Value>(0 as Value);
  readonly min = input<number>();
  readonly max = input<number>();
  readonly step = input<number | 'any'>('any');
  readonly unit = input<string>();
  readonly optional = input(false, { transform: booleanAttribute });
  readonly strict = input(false, { transform: booleanAttribute });
  readonly money = input(false, { transform: booleanAttribute });

  /** What stands in the field until it is left. */
  protected readonly typed = signal<string | undefined>(undefined);
  private readonly leftWith = signal('');
  private readonly texts = inject(TranslationService);
  /** What a strict field was left with. */
  protected readonly refused = computed(() => (Number.isNaN(this.value()) ? this.leftWith() : undefined));

  private read(text: string): number {
    return this.money() ? amountFrom(text) : numberFrom(text);
  }

  /** Takes what is typed as soon as it is a number within the limits. */
  protected type(text: string): void {
    this.typed.set(text);
    const number = this.read(text);
    if (number === within(number, this.min(), this.max())) this.change(number as Value);
  }

  protected settle(text: string): void {
    const number = this.read(text);
    this.leftWith.set(text);
    if (this.strict() && numberFault(number, this.min(), this.max())) this.change(NaN as Value);
    else if (!Number.isNaN(number)) this.change(within(number, this.min(), this.max()) as Value);
    else if (this.optional() && text.trim() === '') this.change(undefined as Value);
    this.typed.set(undefined);
  }

  protected wrong(): string | undefined {
    const text = this.typed() === undefined ? this.refused() : undefined;
    return text === undefined
      ? undefined
      : numberFault(this.read(text), this.min(), this.max())?.[this.texts.inUse];
  }

  /** To the nearest number that is allowed, also from a wrong one. */
  protected by(steps: number, event: Event): void {
    event.preventDefault();
    const step = this.step();
    const next = (this.value() || 0) + steps * (step === 'any' ? 1 : step);
    // 0.1 and 0.2 are a little more than 0.3.
    this.settle(String(within(Number(next.toFixed(6)), this.min(), this.max())));
  }
}
