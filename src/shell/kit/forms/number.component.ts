import { booleanAttribute, Component, input, model } from '@angular/core';
import { asControl, ControlBase } from './control';
import { FieldComponent } from './field.component';
import { within } from './within';

/** A number. An emptied field goes back to what it held, unless `optional` lets it hold nothing. */
@Component({
  selector: 'kit-number',
  imports: [FieldComponent],
  template: `
    <kit-field [label]="label()" [hint]="hint()" [fault]="fault()">
      <span class="with-unit">
        <input
          #field
          class="input"
          type="number"
          [value]="value() ?? ''"
          [attr.min]="min()"
          [attr.max]="max()"
          [attr.step]="step()"
          [disabled]="disabled() || off()"
          (input)="type(field)"
          (change)="settle(field)"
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
      inset: 0 2rem 0 auto;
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

  /** Takes what is typed as soon as it is a number within the limits. */
  protected type({ valueAsNumber: typed }: HTMLInputElement): void {
    if (!Number.isNaN(typed) && typed === within(typed, this.min(), this.max())) this.change(typed as Value);
  }

  protected settle(field: HTMLInputElement): void {
    const typed = field.valueAsNumber;
    if (!Number.isNaN(typed)) this.change(within(typed, this.min(), this.max()) as Value);
    else if (this.optional() && !field.validity.badInput) this.change(undefined as Value);
    field.value = String(this.value() ?? '');
  }
}
