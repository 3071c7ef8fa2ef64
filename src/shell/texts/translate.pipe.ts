import { inject, Pipe, type PipeTransform } from '@angular/core';
import type { TextKey } from './keys';
import { TranslationService } from './translation.service';

/** Impure, so that what stands on the screen speaks another language as soon as it is chosen. */
@Pipe({ name: 'translate', pure: false })
export class TranslatePipe implements PipeTransform {
  private readonly texts = inject(TranslationService);

  transform(key: TextKey): string {
    return this.texts.instant(key);
  }
}
