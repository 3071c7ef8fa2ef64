/*
 * Shows a checkbox as a switch and hands its new state to `turn` as soon as it is flipped. From
 * there it goes through `change` of the base class into `value` and to a surrounding form. There
 * is no `kit-field` around it, so the template itself places label, hint and fault, and the fault
 * takes the place of the hint.
 */
import { Component, model } from '@angular/core';
import { asControl, ControlBase } from './control';

/**
 * Shared by all switches, so that each has an id of its own, from `switch-1` on. By that id the
 * input points to its hint or fault.
 */
let count = 0;

/** Turns something on or off, at once. In a form that is sent later a `.check` says it better. */
@Component({
  selector: 'kit-switch',
  template: `
    <label>
      <span>
        {{ label() }}
        @if (fault() || hint()) {
          <small [id]="id" [class.fault]="fault()">{{ fault() || hint() }}</small>
        }
      </span>
      <input
        #field
        type="checkbox"
        role="switch"
        [checked]="!!value()"
        [disabled]="disabled() || off()"
        [attr.aria-label]="label()"
        [attr.aria-describedby]="fault() || hint() ? id : null"
        (change)="turn(field.checked)"
        (blur)="left()"
      />
    </label>
  `,
  styles: `
    label {
      display: flex;
      align-items: center;
      justify-content: space-between;
      gap: var(--gap-4);
      min-height: var(--touch);
      font-weight: 600;
      cursor: pointer;
    }

    small {
      display: block;
      color: var(--muted);
      font-size: var(--size-small);
      font-weight: 400;
    }

    .fault {
      color: var(--danger);
    }

    input {
      flex: none;
      appearance: none;
      width: 2.75rem;
      height: 1.625rem;
      margin: 0;
      border: 1.5px solid var(--muted);
      border-radius: 1rem;
      background: radial-gradient(circle at 0.8rem 50%, var(--muted) 0.5rem, transparent 0.54rem);
      cursor: pointer;
      transition: background-color var(--quick);
    }

    input:checked {
      border-color: var(--accent);
      background: radial-gradient(
          circle at calc(100% - 0.8rem) 50%,
          var(--on-accent) 0.5rem,
          transparent 0.54rem
        )
        var(--accent);
    }

    input:disabled {
      cursor: default;
      opacity: 0.55;
    }
  `,
  providers: [asControl(() => SwitchComponent)],
})
export class SwitchComponent<Value extends boolean | undefined = boolean> extends ControlBase<Value> {
  /**
   * `undefined` is shown as off, but stays `undefined` until the user flips the switch.
   */
  readonly value = model(false as Value);
  protected readonly id = `switch-${++count}`;

  protected turn(on: boolean): void {
    // `Value` may be narrower than `boolean`, hence the cast.
    this.change(on as Value);
  }
}
