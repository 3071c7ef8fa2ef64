/*
 * Keeps a date as the text that was typed, and lends it the browser's calendar through a second,
 * invisible input. `pick` carries the text into that input and opens it; `take` carries the choice
 * back as text. `value` is the only state, and `time` decides on both ways whether hours and
 * minutes count. Whether the text is a proper date is not judged here: the parent says so through
 * `fault`.
 */
import { booleanAttribute, Component, input, model } from '@angular/core';
import { FieldComponent } from '../kit/forms/field.component';
import { IconComponent } from '../kit/icon/icon.component';
import { TranslateModule } from '../texts/translate.module';
import { dayText, localText, longToDate, readDay, stringToMilis } from '../services/date-text';

/** A date as text, which the browser's own calendar fills in too. */
@Component({
  selector: 'date-field',
  imports: [FieldComponent, IconComponent, TranslateModule],
  template: `
    <kit-field [label]="label()" [fault]="fault()">
      <span>
        <input
          #line
          class="input"
          autocomplete="off"
          [placeholder]="time() ? '31/12/2026 19:00' : '31/12/2026'"
          [value]="value()"
          [disabled]="disabled()"
          (input)="value.set(line.value)"
        />
        <input
          #picker
          class="picker"
          tabindex="-1"
          aria-hidden="true"
          [type]="time() ? 'datetime-local' : 'date'"
          [disabled]="disabled()"
          (change)="take(picker.value)"
        />
        @if (!disabled()) {
          <button
            type="button"
            class="button icon"
            [attr.aria-label]="('DATE_PICK' | translate) + ': ' + label()"
            (click)="pick(picker)"
          >
            <kit-icon name="calendar" />
          </button>
        }
      </span>
    </kit-field>
  `,
  styles: `
    span {
      position: relative;
      display: block;
    }

    .input {
      padding-right: var(--touch);
    }

    .picker {
      position: absolute;
      inset: 50% 0 0 auto;
      width: var(--touch);
      height: 50%;
      border: 0;
      opacity: 0;
      pointer-events: none;
    }

    button {
      position: absolute;
      inset: 0 0 0 auto;
    }
  `,
})
export class DateFieldComponent {
  /**
   * Follows each keystroke, so it may hold half a date or none at all.
   */
  readonly value = model.required<string>();
  readonly label = input<string>();
  readonly fault = input<string>();
  /**
   * With `booleanAttribute` the bare attribute `disabled` in a template counts as true.
   */
  readonly disabled = input(false, { transform: booleanAttribute });
  /** With hours and minutes. */
  readonly time = input(false, { transform: booleanAttribute });

  /**
   * Has to run directly in the click: browsers open a picker only on a user's gesture, and
   * `showPicker` throws without one.
   */
  protected pick(picker: HTMLInputElement): void {
    const now = this.time() ? stringToMilis(this.value()) : readDay(this.value());
    // Native inputs take `2026-12-31T19:00`, which is 16 characters, or `2026-12-31`, which is 10.
    // Text that cannot be read gives NaN and empties the picker, so an earlier choice does not
    // linger in it.
    picker.value = Number.isNaN(now) ? '' : localText(now).slice(0, this.time() ? 16 : 10);
    picker.showPicker();
  }

  protected take(chosen: string): void {
    // A picker that was cleared reports an empty string; the typed text then stays.
    if (!chosen) return;
    // `2026-12-31T19:00` splits into 2026, 12, 31, 19 and 0. A date alone gives three numbers, and
    // the hour and minute fall back to 0.
    const [year, month, day, hours = 0, minutes = 0] = chosen.split(/\D/).map(Number);
    // Months count from 0 here, so December is 11. Built from numbers, the date is local; `new
    // Date('2026-12-31')` would be midnight UTC, which is still the 30th west of Greenwich.
    const time = new Date(year!, month! - 1, day, hours, minutes).getTime();
    this.value.set(this.time() ? longToDate(time) : dayText(time));
  }
}
