/*
 * Weighs a model file and settles whether its upload may go on: `pass` resolves to let it through
 * and rejects to stop it. A file above `MOST` is refused outright, one above `GOOD` needs the
 * user's consent, and a lighter one passes without a question. The same figures serve the refusal
 * and the question, with the limit that was crossed.
 */
import { inject, Injectable } from '@angular/core';
import { Dialogs } from '../../kit/dialogs/dialogs.service';
import { FileRefused } from '../../kit/files/file-drop.component';
import type { TextKey } from '../../texts/keys';
import { TranslationService } from '../../texts/translation.service';
import './model-check.texts';
import { exceeds, GOOD, MOST, NoModel, weigh, type ModelWeight } from './weigh';

/** Says before the upload what a model would cost those who enter the room. */
@Injectable({ providedIn: 'root' })
export class ModelCheck {
  private readonly dialogs = inject(Dialogs);
  private readonly texts = inject(TranslationService);

  /** Throws `FileRefused` when the file is none, is beyond all measure, or its owner thinks better of it. */
  async pass(file: File): Promise<void> {
    const weight = await this.weightOf(file);
    // This must come before the milder limit, or the user would be asked to accept a file that is
    // refused anyway.
    if (exceeds(weight, MOST))
      throw new FileRefused(`${this.text('MEDIA_TOO_HEAVY')} ${this.figures(weight, MOST, 'MEDIA_AT_MOST')}`);
    if (!exceeds(weight, GOOD)) return;
    const figures = this.figures(weight, GOOD, 'MEDIA_LIGHT_UP_TO');
    const { confirmed } = await this.dialogs.ask({
      title: this.text('MEDIA_HEAVY'),
      text: `${file.name}: ${figures}. ${this.text('MEDIA_HEAVY_TEXT')}`,
      confirm: this.text('MEDIA_HEAVY_USE'),
      cancel: this.text('CANCEL'),
      focusConfirm: false,
    });
    // The refusal carries the bare figures, as the dialog has already explained them.
    if (!confirmed) throw new FileRefused(figures);
  }

  /** Of other kinds of models the size alone is known. */
  private async weightOf(file: File): Promise<ModelWeight> {
    // Judged by the name's ending, in either case. A file of 5,242,880 bytes counts as 5
    // megabytes, and zero triangles keeps them out of the figures.
    if (!/\.glb$/i.test(file.name)) return { megabytes: file.size / 2 ** 20, triangles: 0 };
    try {
      // The `await` matters: without it a rejection would slip past this `catch`.
      return await weigh(file);
    } catch (error) {
      // Only `NoModel` becomes a refusal in the user's words; other errors go on unchanged.
      throw error instanceof NoModel ? new FileRefused(this.text('MEDIA_NO_MODEL')) : error;
    }
  }

  /**
   * Names only the measures above the limit, triangles first. In English, 12.34 MB against a limit
   * of 10 reads "12.3 MB (light up to 10)".
   */
  private figures(weight: ModelWeight, limit: ModelWeight, words: TextKey): string {
    const number = (value: number) => value.toLocaleString(this.texts.inUse, { maximumFractionDigits: 1 });
    const figure = (value: number, most: number, unit: string) =>
      `${number(value)} ${unit} (${this.text(words)} ${number(most)})`;
    return [
      ...(weight.triangles > limit.triangles
        ? [figure(weight.triangles, limit.triangles, this.text('MEDIA_TRIANGLES'))]
        : []),
      ...(weight.megabytes > limit.megabytes ? [figure(weight.megabytes, limit.megabytes, 'MB')] : []),
    ].join(', ');
  }

  private text(key: TextKey): string {
    return this.texts.instant(key);
  }
}
