import type { EventOnAppBean } from '../../../model/agenda';
import { yearOf } from '../../services/date-text';
import type { Language } from '../../../model/user';

/** When something begins and ends, as short as the language can say it. */
export function period({ start, end }: Pick<EventOnAppBean, 'start' | 'end'>, language: Language): string {
  const format = new Intl.DateTimeFormat(language, {
    ...{ day: 'numeric', month: 'short', hour: '2-digit', minute: '2-digit' },
    ...yearOf(start),
  });
  return end > start ? format.formatRange(start, end) : format.format(start);
}
