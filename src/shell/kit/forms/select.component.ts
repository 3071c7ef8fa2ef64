/*
 * Offers `options` in a native select. `[ngValue]` keeps what stands behind each option, so a
 * number or an object comes back as itself and not as text. A choice goes to `change` of the base
 * class, which sets `value` and tells a surrounding form.
 */
import { Component, input, model } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { asControl, ControlBase } from './control';
import { FieldComponent } from './field.component';

export interface Option<Value> {
  /**
   * Compared by identity: an object must be the very one that the field's `value` holds, not a
   * copy with the same content.
   */
  value: Value;
  label: string | undefined;
}

/** One of several values, which may be of any type. */
@Component({
  selector: 'kit-select',
  imports: [FieldComponent, FormsModule],
  template: `
    <kit-field [label]="label()" [hint]="hint()" [fault]="fault()">
      <select
        class="input"
        [attr.aria-label]="label() ? null : placeholder()"
        [ngModel]="value()"
        [ngModelOptions]="{ standalone: true }"
        [disabled]="disabled() || off()"
        (ngModelChange)="change($event)"
        (blur)="left()"
      >
        @if (placeholder()) {
          <option [ngValue]="undefined" disabled>{{ placeholder() }}</option>
        }
        @for (option of options(); track option.value) {
          <option [ngValue]="option.value">{{ option.label }}</option>
        }
      </select>
    </kit-field>
  `,
  providers: [asControl(() => SelectComponent)],
})
export class SelectComponent<Value> extends ControlBase<Value> {
  readonly value = model<Value>(undefined as Value);
  readonly options = input.required<readonly Option<Value>[]>();
  /** Shown while no value is chosen. */
  readonly placeholder = input<string>();
}
