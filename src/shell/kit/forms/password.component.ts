/*
 * Joins a password input with a button that flips `seen`, which switches the input between the
 * types `password` and `text`. What is typed goes through `ngModel` into `value`, which the parent
 * binds as `[(value)]`.
 */
import { Component, input, model } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { TranslatePipe } from '../../texts/translate.pipe';
import { IconComponent } from '../icon/icon.component';

/** A password with a button that shows what was typed. Belongs into a `kit-field`. */
@Component({
  selector: 'kit-password',
  imports: [FormsModule, IconComponent, TranslatePipe],
  template: `
    <input
      class="input"
      [type]="seen ? 'text' : 'password'"
      [attr.name]="name()"
      [autocomplete]="autocomplete()"
      [(ngModel)]="value"
      [ngModelOptions]="{ standalone: true }"
    />
    <button
      type="button"
      class="button icon"
      [attr.aria-pressed]="seen"
      [attr.aria-label]="'SHOW_PASSWORD' | translate"
      (click)="seen = !seen"
    >
      <kit-icon [name]="seen ? 'hide' : 'see'" />
    </button>
  `,
  styles: `
    :host {
      position: relative;
    }

    input {
      padding-right: var(--touch);
    }

    button {
      position: absolute;
      inset: 0 0 0 auto;
      color: var(--muted);
    }

    button:hover {
      background: none;
      color: var(--text);
    }
  `,
})
export class PasswordComponent {
  readonly name = input.required<string>();
  /** `current-password` or `new-password`, for password managers. */
  readonly autocomplete = input.required<string>();
  /**
   * No value accessor is provided here, so a form reaches this text by `[(value)]` and not by
   * `formControlName`.
   */
  readonly value = model('');
  /**
   * No signal is needed: it changes only in the template's click handler, after which Angular
   * checks the view.
   */
  protected seen = false;
}
