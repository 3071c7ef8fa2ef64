import type { Openers } from '../../kit/openers/openers.service';

/** The trigger editor reads the thing's lists anew. It is on the page only while its tab is. */
export function openActions(openers: Pick<Openers, 'knows' | 'open'>): void {
  if (openers.knows('trigger-reload')) void openers.open('trigger-reload');
}
