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

  /** Returns the note, for callers who take it away themselves. */
  show(text: string, icon?: IconName, milliseconds = 5000): Toast {
    const toast = { text, icon };
    this.zone.run(() => {
      this.list.push(toast);
      if (milliseconds < Infinity) setTimeout(() => this.remove(toast), milliseconds);
    });
    return toast;
  }

  remove(toast: Toast): void {
    const at = this.list.indexOf(toast);
    if (at >= 0) this.zone.run(() => this.list.splice(at, 1));
  }
}
