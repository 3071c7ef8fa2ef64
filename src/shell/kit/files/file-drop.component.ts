/*
 * Sends files one by one through the `send` function that the parent passes in, and shows how each
 * is doing. `take` picks the files and starts them side by side; `start` checks one, sends it and
 * records the outcome. The rows live in `list`, to which `note` alone adds, with the `File` object
 * as their key. A success also goes out through `sent`, while a failure only stays in the list.
 */
import { booleanAttribute, Component, input, output, signal } from '@angular/core';
import { isFull } from '../../../model/refusals';
import type { TextKey } from '../../texts/keys';
import { TranslatePipe } from '../../texts/translate.pipe';
import { IconComponent } from '../icon/icon.component';
import '../kit.texts';
import { accepts } from './accepts';

/** Sends one file and says how much of it has gone, from 0 to 1. */
export type SendFile<Result> = (file: File, progress: (part: number) => void) => Promise<Result>;

interface Sending {
  file: File;
  part: number;
  /**
   * `refused` is a file that will not do, by `check` or by a `FileRefused`; `failed` is any other
   * error.
   */
  state: 'sending' | 'sent' | 'failed' | 'refused';
  fault?: TextKey;
  /** Why `send` refused it. */
  reason?: string;
}

/** Thrown by `send`: the file will not do, for a reason that is shown. It is not tried again. */
export class FileRefused extends Error {}

const MEGABYTE = 1024 * 1024;

/** A place for files: chosen, dropped or pasted there, they are sent by `send`, each with its progress. */
@Component({
  selector: 'kit-file-drop',
  imports: [IconComponent, TranslatePipe],
  templateUrl: './file-drop.component.html',
  styleUrl: './file-drop.component.css',
})
export class FileDropComponent<Result> {
  readonly send = input.required<SendFile<Result>>();
  readonly label = input<string>();
  readonly hint = input<string>();
  /** As for a file input: `image/*,.glb`. */
  readonly accept = input('');
  readonly multiple = input(false, { transform: booleanAttribute });
  readonly maxMegabytes = input(Infinity);
  readonly sent = output<{ file: File; result: Result }>();
  protected readonly list = signal<readonly Sending[]>([]);
  protected readonly over = signal(false);

  protected choose(field: HTMLInputElement): void {
    this.take(field.files);
    // A field that still held the file would not report a change when the same one is chosen
    // again. This empties `field.files` too, so `take` has to copy them first.
    field.value = '';
  }

  protected drop(event: DragEvent): void {
    // Without this the browser would open the dropped file itself.
    event.preventDefault();
    this.over.set(false);
    this.take(event.dataTransfer?.files);
  }

  protected take(files: FileList | null | undefined): void {
    // An end of `undefined` lets `slice` keep them all.
    const chosen = [...(files ?? [])].slice(0, this.multiple() ? undefined : 1);
    if (!chosen.length) return;
    if (!this.multiple()) this.list.set([]);
    for (const file of chosen) void this.start(file);
  }

  protected async start(file: File): Promise<void> {
    this.note({ file, part: 0, ...this.check(file) });
    if (this.check(file).state === 'refused') return;
    try {
      const progress = (part: number) => this.note({ file, part, state: 'sending' });
      const result = await this.send()(file, progress);
      this.note({ file, part: 1, state: 'sent' });
      this.sent.emit({ file, result });
    } catch (error) {
      if (error instanceof FileRefused)
        return this.note({ file, part: 0, state: 'refused', reason: error.message });
      console.error('A file could not be sent.', error);
      this.note({
        file,
        part: 0,
        state: 'failed',
        fault: isFull(error) ? 'REFUSED_storage' : 'KIT_NOT_SENT',
      });
    }
  }

  private check(file: File): Pick<Sending, 'state' | 'fault'> {
    if (!accepts(this.accept(), file)) return { state: 'refused', fault: 'KIT_WRONG_KIND' };
    // With a limit of 2, a file of 2,097,152 bytes still passes and one byte more is refused.
    if (file.size > this.maxMegabytes() * MEGABYTE) return { state: 'refused', fault: 'KIT_TOO_LARGE' };
    return { state: 'sending' };
  }

  /**
   * Files are compared as objects, not by name, so two of the same name have a row each. The new
   * row replaces the old one whole, with its fault and reason.
   */
  private note(now: Sending): void {
    this.list.update((list) =>
      list.some(({ file }) => file === now.file)
        ? list.map((one) => (one.file === now.file ? now : one))
        : [...list, now],
    );
  }
}
