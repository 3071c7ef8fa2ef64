/*
 * Edits one colour in three ways: by the browser's picker, as text and by swatches. Picker and
 * swatches hand theirs straight to `take`, while typed text goes through `type`, which lets on
 * only what `hexColour` can read. `take` calls `change` of the base class, which sets the value
 * and tells a surrounding form.
 */
import { Component, computed, input, model } from '@angular/core';
import { asControl, ControlBase } from './control';
import { FieldComponent } from './field.component';

/**
 * The anchors refuse four or five digits, and anything before or after them.
 */
const HEX = /^#?([\da-f]{3}|[\da-f]{6})$/i;

/** `#rrggbb`, the one form the browser's colour picker knows; nothing for a text that is no such colour. */
export function hexColour(text: string): string | undefined {
  // " #FA0 " gives "fa0" here, without the sign, and each digit is then doubled to "#ffaa00".
  // Without a match this is `undefined`, which is passed on.
  const digits = HEX.exec(text.trim())?.[1]?.toLowerCase();
  return digits && `#${digits.length === 3 ? digits.replace(/./g, '$&$&') : digits}`;
}

/** A colour, as `#rrggbb`: from the browser's picker, typed, or one of the `swatches`. */
@Component({
  selector: 'kit-colour',
  imports: [FieldComponent],
  template: `
    <kit-field [label]="label()" [hint]="hint()" [fault]="fault()">
      <span class="row">
        <input
          #picker
          type="color"
          [value]="shown()"
          [disabled]="disabled() || off()"
          (input)="take(picker.value)"
          (blur)="left()"
        />
        <input
          #text
          class="input"
          spellcheck="false"
          [attr.aria-label]="label()"
          [value]="value() ?? ''"
          [disabled]="disabled() || off()"
          (change)="type(text)"
        />
      </span>
    </kit-field>
    @if (swatches().length) {
      <div class="swatches" role="group" [attr.aria-label]="label()">
        @for (colour of swatches(); track colour) {
          <button
            type="button"
            [style.background]="colour"
            [attr.aria-label]="colour"
            [attr.aria-pressed]="colour === value()"
            [disabled]="disabled() || off()"
            (click)="take(colour)"
          ></button>
        }
      </div>
    }
  `,
  styles: `
    .row,
    .swatches {
      display: flex;
      gap: var(--gap-2);
    }

    [type='color'] {
      flex: none;
      width: var(--touch);
      height: var(--touch);
      padding: 0.1875rem;
      border: 1.5px solid var(--line);
      border-radius: var(--radius);
      background: var(--field);
      cursor: pointer;
    }

    .swatches {
      flex-wrap: wrap;
      margin-top: var(--gap-2);
    }

    button {
      width: 2rem;
      height: 2rem;
      border: 1px solid var(--line);
      border-radius: 50%;
      cursor: pointer;
    }

    button[aria-pressed='true'] {
      outline: 3px solid var(--accent);
      outline-offset: 2px;
    }
  `,
  providers: [asControl(() => ColourComponent)],
})
export class ColourComponent<Value extends string | undefined = string> extends ControlBase<Value> {
  readonly value = model('#ffffff' as Value);
  readonly swatches = input<readonly string[]>([]);
  /**
   * White stands in the picker for an empty or unreadable value; the value itself stays as it is.
   */
  protected readonly shown = computed(() => hexColour(this.value() ?? '') ?? '#ffffff');

  protected type(field: HTMLInputElement): void {
    const colour = hexColour(field.value);
    if (colour) this.take(colour);
    // Written by hand, since the binding writes only when the value changes: "abc" typed over
    // "#ff0000" would otherwise stay in the field.
    field.value = this.value() ?? '';
  }

  /**
   * A swatch becomes the value just as it is written, so `colour === value()` in the template
   * marks it as pressed.
   */
  protected take(colour: string): void {
    this.change(colour as Value);
  }
}
