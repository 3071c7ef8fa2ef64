import { Component, input, model } from '@angular/core';
import { FormsModule } from '@angular/forms';
import type { DialogInput } from './dialog-options';

@Component({
  selector: 'kit-dialog-input',
  imports: [FormsModule],
  template: `
    @let item = field();
    @if (item.kind === 'check') {
      <label class="check">
        <input
          type="checkbox"
          [name]="item.name"
          [(ngModel)]="value"
          [attr.aria-required]="item.required || null"
          [attr.aria-invalid]="fault() ? true : null"
        />
        {{ item.label }}
      </label>
    } @else {
      <label>
        <span>{{ item.label }}</span>
        @switch (item.kind) {
          @case ('area') {
            <textarea
              class="input"
              [name]="item.name"
              [placeholder]="item.placeholder ?? ''"
              [attr.aria-required]="item.required || null"
              [attr.aria-invalid]="fault() ? true : null"
              [(ngModel)]="value"
            ></textarea>
          }
          @case ('choice') {
            <select
              class="input"
              [name]="item.name"
              [attr.aria-required]="item.required || null"
              [attr.aria-invalid]="fault() ? true : null"
              [(ngModel)]="value"
            >
              @if (item.placeholder) {
                <option value="">{{ item.placeholder }}</option>
              }
              @for (option of item.options; track option.value) {
                <option [value]="option.value">{{ option.label }}</option>
              }
            </select>
          }
          @default {
            <input
              class="input"
              autocapitalize="off"
              [type]="item.kind === 'password' ? 'password' : 'text'"
              [attr.inputmode]="item.kind === 'number' ? 'decimal' : null"
              [name]="item.name"
              [placeholder]="item.placeholder ?? ''"
              [attr.aria-required]="item.required || null"
              [attr.aria-invalid]="fault() ? true : null"
              [(ngModel)]="value"
            />
          }
        }
      </label>
    }
    @if (fault()) {
      <p role="alert">{{ fault() }}</p>
    }
  `,
  styles: `
    label:not(.check) {
      display: grid;
      gap: var(--gap-1);
    }

    span {
      font-size: var(--size-small);
      font-weight: 600;
    }

    p {
      margin: var(--gap-1) 0 0;
      color: var(--danger);
      font-size: var(--size-small);
      font-weight: 600;
    }
  `,
})
export class DialogInputComponent {
  readonly field = input.required<DialogInput>();
  readonly fault = input<string>();
  readonly value = model<string | boolean>();
}
