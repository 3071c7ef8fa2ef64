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
        <input type="checkbox" [name]="item.name" [(ngModel)]="value" [required]="!!item.required" />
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
              [required]="!!item.required"
              [(ngModel)]="value"
            ></textarea>
          }
          @case ('choice') {
            <select class="input" [name]="item.name" [required]="!!item.required" [(ngModel)]="value">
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
              [type]="item.kind ?? 'text'"
              [name]="item.name"
              [placeholder]="item.placeholder ?? ''"
              [required]="!!item.required"
              [(ngModel)]="value"
            />
          }
        }
      </label>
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
  `,
})
export class DialogInputComponent {
  readonly field = input.required<DialogInput>();
  readonly value = model<string | boolean>();
}
