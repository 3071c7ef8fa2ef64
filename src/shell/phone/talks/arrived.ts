import { signal } from '@angular/core';
import type { Notice } from '../../host/feeds/reactions';

/** The message that has just come and that the user has not seen yet. A newer one takes its place. */
export const arrived = signal<Notice | undefined>(undefined);
