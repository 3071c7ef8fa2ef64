import type { Openers } from '../../kit/openers/openers.service';

/** The trigger editor reads the thing's lists anew. It is on the page only while its tab is. */
export function openActions(openers: Openers): void {
  if (openers.knows('trigger-reload')) void openers.open('trigger-reload');
}
