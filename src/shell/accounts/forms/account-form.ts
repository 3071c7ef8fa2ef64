import { ElementRef, inject } from '@angular/core';
import { focusFault } from '../../kit/forms/field.component';
import { AccountService } from '../../services/account.service';
import type { Faults } from './faults';

/** What the login and the sign-up form share: faults beside their fields, and one attempt at a time. */
export abstract class AccountForm {
  protected faults: Faults = {};
  /** Whoever shows the form leaves it there until the attempt has ended: its outcome would reach nobody. */
  working = false;
  protected readonly accounts = inject(AccountService);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  protected show(faults: Faults): void {
    this.faults = faults;
    focusFault(this.host);
  }

  /** A field that is being mended is no longer wrong. */
  protected forget({ target }: Event): void {
    delete this.faults[(target as HTMLInputElement).name as keyof Faults];
  }

  /** Runs the attempt unless one is running or a field is wrong. */
  protected async attempt(faults: Faults, work: () => Promise<void>): Promise<void> {
    if (this.working) return;
    this.show(faults);
    if (Object.keys(faults).length) return;
    this.working = true;
    await work().finally(() => (this.working = false));
  }
}
