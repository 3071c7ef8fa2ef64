import { inject, Injectable, NgZone } from '@angular/core';
import { TranslationService } from '../../texts/translation.service';
import { phraseIn } from '../../texts/phrases';
import type { DialogAnswer, DialogOptions } from './dialog-options';
import { OpenDialog } from './open-dialog';

/** Message boxes. They stack: a new one stands over the others and leaves them as they are. */
@Injectable({ providedIn: 'root' })
export class Dialogs {
  private readonly texts = inject(TranslationService);
  private readonly zone = inject(NgZone);

  /** From the lowest to the one on top. */
  readonly stack: OpenDialog[] = [];

  /** Opens a dialog and gives the answer. */
  ask(options: DialogOptions): Promise<DialogAnswer> {
    return this.show(options).answer;
  }

  /** Opens a dialog that the caller may close itself (`end`). */
  show(options: DialogOptions): OpenDialog {
    return this.push(new OpenDialog(this.translated(options), false, this.remove));
  }

  /** A dialog without buttons that stays until `end` is called or the next dialog takes its place. */
  wait(text?: string): OpenDialog {
    return this.push(new OpenDialog({ title: this.texts.instant('WAIT'), text }, true, this.remove));
  }

  /** Says that something went wrong; one button, "OK". */
  fail(text: string | undefined): Promise<DialogAnswer> {
    return this.ask({ title: this.texts.instant('FAIL'), text });
  }

  succeed(text: string | undefined): Promise<DialogAnswer> {
    return this.ask({ title: this.texts.instant('SUCCESS'), text });
  }

  private translated(options: DialogOptions): DialogOptions {
    const words = { ...options };
    for (const field of ['title', 'text', 'confirm', 'second', 'cancel'] as const) {
      const phrase = words[field];
      if (phrase) words[field] = phraseIn(this.texts.inUse, phrase);
    }
    return words;
  }

  private push(dialog: OpenDialog): OpenDialog {
    this.zone.run(() => {
      for (const waiting of this.stack.filter((open) => open.waiting)) waiting.end('replaced');
      this.stack.push(dialog);
    });
    return dialog;
  }

  private readonly remove = (dialog: OpenDialog) => {
    const at = this.stack.indexOf(dialog);
    if (at >= 0) this.zone.run(() => this.stack.splice(at, 1));
  };
}
