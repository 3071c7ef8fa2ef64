/*
 * Shows the numbers of one control in a row of inputs and sends out only the names that changed,
 * keeping no values itself. For angles shown() turns radians into degrees and set() turns them
 * back, so the two conversions must stay each other's inverse. take() skips typing and sends what
 * Here makes of the control's capture.
 */
import { Component, inject, input, output } from '@angular/core';
import type { Control, Values } from '../../../../model/actions/fields/field';
import { numberFrom } from '../../../../model/typed-number';
import { CaptionPipe } from '../caption.pipe';
import { DecimalPipe } from '../../../texts/decimal.pipe';
import { Here } from '../here.service';

type PointControl = Extract<Control, { as: 'point' }>;
const AXES = ['x', 'y', 'z'];

/** Numbers that belong together, side by side, with a button that takes them from the world. */
@Component({
  selector: 'action-point',
  imports: [CaptionPipe, DecimalPipe],
  template: `
    <fieldset [attr.aria-invalid]="fault() ? true : null">
      <legend>{{ caption() }}</legend>
      <div>
        @for (name of control().names; track name; let place = $index) {
          <label>
            @if (control().names.length > 1) {
              <span>{{ axes[place] }}</span>
            }
            <input
              class="input"
              inputmode="decimal"
              autocomplete="off"
              [attr.aria-label]="control().names.length > 1 ? null : caption()"
              [value]="shown(name) | decimal"
              (change)="set(name, $event)"
            />
          </label>
        }
        @if (control().capture; as capture) {
          <button type="button" class="button" (click)="take()">{{ capture.caption | caption }}</button>
        }
      </div>
      @if (fault()) {
        <p class="fault">{{ fault() }}</p>
      }
    </fieldset>
  `,
  styles: `
    div {
      display: flex;
      flex-wrap: wrap;
      gap: var(--gap-2);
    }

    label {
      position: relative;
      flex: 1 1 4.5rem;
    }

    label span {
      position: absolute;
      inset: 0 auto 0 0.625rem;
      display: grid;
      place-items: center;
      color: var(--muted);
      font-size: var(--size-small);
    }

    span + .input {
      padding-left: 1.5rem;
    }

    .fault {
      margin: var(--gap-2) 0 0;
      color: var(--danger);
      font-size: var(--size-small);
      font-weight: 600;
    }
  `,
})
export class PointComponent {
  readonly caption = input('');
  readonly control = input.required<PointControl>();
  readonly values = input.required<Values>();
  readonly fault = input('');
  readonly changed = output<Values>();
  protected readonly axes = AXES;
  private readonly here = inject(Here);

  protected shown(name: string): string {
    const value = this.values()[name];
    // Text that set() let through unconverted comes back unchanged here, and a missing value shows
    // as an empty input.
    if (typeof value !== 'number') return String(value ?? '');
    const number = this.control().angle ? (value * 180) / Math.PI : value;
    // Rounding to three decimals is for display alone: 1.23456 shows as 1.235, and the stored
    // number keeps its digits until the input is changed.
    return String(Math.round(number * 1000) / 1000);
  }

  /** Angles are typed in degrees and kept in radians; what is no number keeps standing as it was typed. */
  protected set(name: string, event: Event): void {
    const { value } = event.target as HTMLInputElement;
    const number = numberFrom(value);
    const factor = this.control().angle ? Math.PI / 180 : 1;
    // With an angle, 90 is sent as 90 * π / 180, about 1.5708; without one it stays 90.
    this.changed.emit({ [name]: Number.isNaN(number) ? value : number * factor });
  }

  protected take(): void {
    const { capture } = this.control();
    // Nothing is sent when the control has no capture or Here finds no place; in the second case
    // Here has already shown the warning.
    const taken = capture && this.here.take(capture, this.values());
    if (taken) this.changed.emit(taken);
  }
}
