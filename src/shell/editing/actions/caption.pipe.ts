import { inject, Pipe, type PipeTransform } from '@angular/core';
import type { Caption } from '../../../model/actions/fields/field';
import { TranslationService } from '../../texts/translation.service';

/** A text that came with the model, in the reader's language. It changes when the language does. */
@Pipe({ name: 'caption', pure: false })
export class CaptionPipe implements PipeTransform {
  private readonly texts = inject(TranslationService);

  transform(caption: Caption | undefined): string {
    return caption?.[this.texts.inUse] ?? '';
  }
}
