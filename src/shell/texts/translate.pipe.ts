import { inject, Pipe, type PipeTransform } from '@angular/core';
import { TranslationService } from './translation.service';

/** Pure: a view that stands keeps its texts when the dictionary changes. */
@Pipe({ name: 'translate' })
export class TranslatePipe implements PipeTransform {
  private readonly texts = inject(TranslationService);

  transform(key: string): string | undefined {
    return this.texts.instant(key);
  }
}
