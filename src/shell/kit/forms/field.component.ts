import { Component, effect, ElementRef, inject, input, signal } from '@angular/core';
import { sayAloud } from '../toasts/say-aloud';

let count = 0;

/**
 * A control with its label above and what is wrong beneath. The control inside learns both: it is named by the label
 * and, with a fault, marked and described for screen readers.
 */
@Component({
  selector: 'kit-field',
  template: `
    @if (label()) {
      <label [for]="control()">{{ label() }}</label>
    }
    <ng-content />
    @if (fault()) {
      <p [id]="id + '-fault'">{{ fault() }}</p>
    } @else if (hint()) {
      <small [id]="id + '-fault'">{{ hint() }}</small>
    }
  `,
  styles: `
    :host {
      display: grid;
      align-content: start;
      gap: var(--gap-1);
    }

    label {
      font-size: var(--size-small);
      font-weight: 600;
    }

    p {
      color: var(--danger);
      font-size: var(--size-small);
      font-weight: 600;
    }

    small {
      color: var(--muted);
      font-size: var(--size-small);
    }
  `,
})
export class FieldComponent {
  readonly label = input<string>();
  readonly hint = input<string>();
  readonly fault = input<string>();
  protected readonly id = `field-${++count}`;
  /** The id of the control inside, which may have one of its own. */
  protected readonly control = signal(this.id);

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    effect(() => {
      const control = host.querySelector('input, select, textarea');
      if (!control) return;
      control.id ||= this.id;
      this.control.set(control.id);
      control.toggleAttribute('aria-invalid', !!this.fault());
      if (this.fault()) control.setAttribute('aria-invalid', 'true');
      if (this.fault() || this.hint()) control.setAttribute('aria-describedby', `${this.id}-fault`);
      else control.removeAttribute('aria-describedby');
    });
    effect(() => {
      const fault = this.fault();
      if (!fault) return;
      const before = document.activeElement;
      // Whom it takes to the field hears it there. Others are at the field already, or have gone on.
      setTimeout(() => document.activeElement === before && sayAloud(fault));
    });
  }
}

/** Puts the cursor into the first control that has a fault, once the faults are shown. */
export function focusFault(form: HTMLElement): void {
  setTimeout(() => {
    const wrong = form.querySelector<HTMLElement>('[aria-invalid="true"]');
    // Controls that are wrong together stand in a group, which itself takes no cursor.
    const control = wrong?.matches('fieldset') ? wrong.querySelector<HTMLElement>('input, button') : wrong;
    control?.focus();
  });
}
