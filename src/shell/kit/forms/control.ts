import {
  booleanAttribute,
  Directive,
  forwardRef,
  input,
  type ModelSignal,
  type Provider,
  signal,
  type Type,
} from '@angular/core';
import { type ControlValueAccessor, NG_VALUE_ACCESSOR } from '@angular/forms';

/**
 * What the kit's fields have in common: label, hint, fault, and a value that is bound as `[(value)]`, with `ngModel`
 * or with `formControlName`.
 */
@Directive()
export abstract class ControlBase<Value> implements ControlValueAccessor {
  readonly label = input<string>();
  readonly hint = input<string>();
  readonly fault = input<string>();
  readonly disabled = input(false, { transform: booleanAttribute });
  abstract readonly value: ModelSignal<Value>;
  protected readonly off = signal(false);
  protected left: () => void = () => {};
  private tell: (value: Value) => void = () => {};

  /** The user has changed the value. */
  protected change(value: Value): void {
    this.value.set(value);
    this.tell(value);
  }

  writeValue(value: Value): void {
    this.value.set(value);
  }

  registerOnChange(tell: (value: Value) => void): void {
    this.tell = tell;
  }

  registerOnTouched(left: () => void): void {
    this.left = left;
  }

  setDisabledState(off: boolean): void {
    this.off.set(off);
  }
}

/** For the providers of a field, so that forms know it. */
export const asControl = (type: () => Type<unknown>): Provider => ({
  provide: NG_VALUE_ACCESSOR,
  useExisting: forwardRef(type),
  multi: true,
});
