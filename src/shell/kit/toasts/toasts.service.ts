import { inject, Injectable, NgZone } from '@angular/core';
import type { IconName } from '../icon/icons';

export interface Toast {
  text: string;
  icon?: IconName;
}

/** Short notes at the edge of the screen that ask for nothing and go by themselves. */
@Injectable({ providedIn: 'root' })
export class Toasts {
  readonly list: Toast[] = [];
  private readonly zone = inject(NgZone);

  show(text: string, icon?: IconName, milliseconds = 5000): void {
    const toast = { text, icon };
    this.zone.run(() => {
      this.list.push(toast);
      setTimeout(() => this.remove(toast), milliseconds);
    });
  }

  remove(toast: Toast): void {
    const at = this.list.indexOf(toast);
    if (at >= 0) this.list.splice(at, 1);
  }
}
