/*
 * Ties a range input and a text field to one number. Dragging sends each move straight to `take`;
 * typed text is read by `settle` once it is confirmed or the field is left, and then goes the same
 * way. `take` calls `change` of the base class, so that both inputs and a surrounding form follow.
 * An `undefined` value is shown as `min` without being set to it.
 */
import { Component, input, model } from '@angular/core';
import { numberFrom } from '../../../model/typed-number';
import { DecimalPipe } from '../../texts/decimal.pipe';
import { asControl, ControlBase } from './control';
import { FieldComponent } from './field.component';
import { within } from './within';

/** A number between two limits, to be dragged or typed. */
@Component({
  selector: 'kit-slider',
  imports: [DecimalPipe, FieldComponent],
  template: `
    <kit-field [label]="label()" [hint]="hint()" [fault]="fault()">
      <span class="row">
        <input
          #range
          type="range"
          [min]="min()"
          [max]="max()"
          [step]="step()"
          [value]="value() ?? min()"
          [disabled]="disabled() || off()"
          (input)="take(range.valueAsNumber)"
          (blur)="left()"
        />
        <input
          #exact
          class="input"
          autocomplete="off"
          [attr.inputmode]="min() >= 0 ? 'decimal' : null"
          [attr.aria-label]="label()"
          [value]="value() ?? min() | decimal"
          [disabled]="disabled() || off()"
          (change)="settle(exact)"
        />
        @if (unit()) {
          <span>{{ unit() }}</span>
        }
      </span>
    </kit-field>
  `,
  styles: `
    .row {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: var(--gap-3);
    }

    [type='range'] {
      flex: 1 1 4rem;
      min-width: 0;
      height: var(--touch);
      accent-color: var(--accent);
    }

    .input {
      width: 5.25rem;
    }
  `,
  providers: [asControl(() => SliderComponent)],
})
export class SliderComponent<Value extends number | undefined = number> extends ControlBase<Value> {
  readonly value = model(0 as Value);
  readonly min = input(0);
  readonly max = input(100);
  /**
   * Holds for dragging alone: `settle` keeps a typed 2.5 also with a step of 1.
   */
  readonly step = input(1);
  readonly unit = input<string>();

  private readonly decimal = new DecimalPipe();

  protected settle(field: HTMLInputElement): void {
    const number = numberFrom(field.value);
    // Text that is no number leaves the value alone.
    if (!Number.isNaN(number)) this.take(within(number, this.min(), this.max()));
    // Written by hand: if 130 is typed while the value is 100, the limit gives 100 again, the
    // binding sees no change and 130 would stay in the field.
    field.value = this.decimal.transform(this.value());
  }

  protected take(value: number): void {
    this.change(value as Value);
  }
}
