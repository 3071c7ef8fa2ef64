import { sameValue } from '../../../model/merge';
import { isBlank } from '../../../model/texts/letters';
import { amountFrom } from '../../../model/typed-number';
import type { DialogAnswer, DialogOptions, DialogValues, DialogWay } from './dialog-options';

/** One dialog on the stack, from its opening to its answer. */
export class OpenDialog {
  readonly answer: Promise<DialogAnswer>;
  readonly values: DialogValues;
  private readonly before: DialogValues;
  working = false;
  fault = '';
  /** The first field that isn't filled in as it has to be. */
  wrong?: { name: string; why: 'KIT_MISSING' | 'KIT_NO_NUMBER' };
  private settle!: (answer: DialogAnswer) => void;

  constructor(
    readonly options: DialogOptions,
    /** Has no button and gives way to the next dialog. */
    readonly waiting: boolean,
    private readonly leave: (dialog: OpenDialog) => void,
  ) {
    this.answer = new Promise((resolve) => (this.settle = resolve));
    this.values = Object.fromEntries(
      (options.inputs ?? []).map(({ name, kind, value }) => [name, value ?? (kind === 'check' ? false : '')]),
    );
    this.before = { ...this.values };
  }

  /** Closes the dialog. A second call changes nothing. */
  end(by: DialogWay = 'replaced'): void {
    this.leave(this);
    this.settle({ by, confirmed: by === 'confirm', values: this.read() });
  }

  /** The user wants out without choosing a button. */
  dismiss(by: 'backdrop' | 'escape' | 'close'): void {
    if (this.working || (by !== 'close' && (this.options.locked || this.waiting))) return;
    // Beside a dialog in which somebody has typed one clicks by a slip.
    if (by === 'backdrop' && !sameValue(this.values, this.before)) return;
    this.end(by);
  }

  async confirm(): Promise<void> {
    const { work } = this.options;
    if (this.working) return;
    this.wrong = this.check();
    if (this.wrong) return;
    if (work) {
      this.working = true;
      this.fault = '';
      try {
        this.fault = (await work(this.read())) ?? '';
      } catch (error) {
        this.fault = error instanceof Error ? error.message : String(error);
      } finally {
        this.working = false;
      }
      if (this.fault) return;
    }
    this.end('confirm');
  }

  private check(): OpenDialog['wrong'] {
    for (const { name, kind, required } of this.options.inputs ?? []) {
      const value = this.values[name]!;
      const isEmpty = value === false || isBlank(String(value));
      if (isEmpty && required) return { name, why: 'KIT_MISSING' };
      if (!isEmpty && kind === 'number' && Number.isNaN(amountFrom(String(value))))
        return { name, why: 'KIT_NO_NUMBER' };
    }
    return undefined;
  }

  private read(): DialogValues {
    const read = { ...this.values };
    for (const { name, kind } of this.options.inputs ?? [])
      if (kind === 'number' && read[name]) read[name] = String(amountFrom(String(read[name])));
    return read;
  }
}
