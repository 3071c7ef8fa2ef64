import { inject, Pipe, type PipeTransform } from '@angular/core';
import type { TextKey } from './keys';
import { TranslationService } from './translation.service';

/** So many of something, by a text that has its word for one and for several: "visita|visitas". Without one, the figure alone. */
@Pipe({ name: 'counted', pure: false })
export class CountedPipe implements PipeTransform {
  private readonly texts = inject(TranslationService);

  transform(count: number, key?: TextKey): string {
    const figure = count.toLocaleString(this.texts.inUse);
    if (!key) return figure;
    const [one, several] = this.texts.instant(key).split('|');
    return `${figure} ${count === 1 ? one : several}`;
  }
}
