import { inject, Injectable, NgZone } from '@angular/core';
import { phraseIn } from '../../texts/phrases';
import { TranslationService } from '../../texts/translation.service';
import type { IconName } from '../icon/icons';

export interface Toast {
  text: string;
  icon?: IconName;
  /** So many want it to stay. */
  holders?: number;
}

/** Short notes at the edge of the screen that ask for nothing and go by themselves. */
@Injectable({ providedIn: 'root' })
export class Toasts {
  readonly list: Toast[] = [];
  private readonly texts = inject(TranslationService);
  private readonly zone = inject(NgZone);

  /** Returns the note, for callers who take it away themselves. What travels in records is read in the user's language. */
  show(text: string, icon?: IconName, milliseconds = 5000): Toast {
    const toast = { text: phraseIn(this.texts.inUse, text), icon };
    this.zone.run(() => {
      this.list.push(toast);
      if (milliseconds < Infinity) setTimeout(() => this.remove(toast), milliseconds);
    });
    return toast;
  }

  /** Stands until the returned function is called, by everybody who says the same. */
  hold(text: string, icon?: IconName): () => void {
    const words = phraseIn(this.texts.inUse, text);
    const toast =
      this.list.find((each) => each.holders && each.text === words) ?? this.show(words, icon, Infinity);
    toast.holders = (toast.holders ?? 0) + 1;
    return () => {
      toast.holders! -= 1;
      if (!toast.holders) this.remove(toast);
    };
  }

  remove(toast: Toast): void {
    const at = this.list.indexOf(toast);
    if (at >= 0) this.zone.run(() => this.list.splice(at, 1));
  }
}
