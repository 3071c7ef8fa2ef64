import { inject, Pipe, type PipeTransform } from '@angular/core';
import { TranslationService } from './translation.service';

/** What stands in a field for numbers, with the comma or point of the reader's language. Both may be typed. */
@Pipe({ name: 'decimal', pure: false })
export class DecimalPipe implements PipeTransform {
  private readonly texts = inject(TranslationService);

  transform(value: unknown): string {
    const text = String(value ?? '');
    return this.texts.inUse === 'en' ? text : text.replace('.', ',');
  }
}
