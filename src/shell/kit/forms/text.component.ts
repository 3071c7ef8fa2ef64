/*
 * Shows a text as an `input`, or as a `textarea` when `lines` is more than 1, both on the same
 * `value`. Each keystroke goes through `read` to `change` of the base class, so a surrounding form
 * knows the text before the field is left.
 */
import { Component, input, model } from '@angular/core';
import { asControl, ControlBase } from './control';
import { FieldComponent } from './field.component';

/** A text of one line, or of several. */
@Component({
  selector: 'kit-text',
  imports: [FieldComponent],
  template: `
    <kit-field [label]="label()" [hint]="hint()" [fault]="fault()">
      @if (lines() > 1) {
        <textarea
          #area
          class="input"
          [rows]="lines()"
          [value]="value() ?? ''"
          [placeholder]="placeholder()"
          [attr.maxlength]="maxLength()"
          [disabled]="disabled() || off()"
          (input)="read(area)"
          (blur)="left()"
        ></textarea>
      } @else {
        <input
          #line
          class="input"
          [type]="type()"
          [value]="value() ?? ''"
          [placeholder]="placeholder()"
          [attr.maxlength]="maxLength()"
          [disabled]="disabled() || off()"
          (input)="read(line)"
          (blur)="left()"
        />
      }
    </kit-field>
  `,
  providers: [asControl(() => TextComponent)],
})
export class TextComponent<Value extends string | undefined = string> extends ControlBase<Value> {
  readonly value = model('' as Value);
  /**
   * Counts for a single line only, as a `textarea` has no type.
   */
  readonly type = input<'text' | 'email' | 'url' | 'tel' | 'date' | 'time' | 'datetime-local'>('text');
  readonly lines = input(1);
  readonly placeholder = input('');
  readonly maxLength = input<number>();

  /**
   * An emptied field gives an empty text, not `undefined`, also where `Value` allows that.
   */
  protected read(field: HTMLInputElement | HTMLTextAreaElement): void {
    this.change(field.value as Value);
  }
}
