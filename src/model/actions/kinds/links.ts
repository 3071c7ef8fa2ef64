import { text } from '../ranges';
import type { ActionParam } from '../types';

export interface LinkParam {
  link: string;
  /** Opened in the page itself. */
  reload?: boolean;
}

export function readLink({ link, reload }: ActionParam): LinkParam {
  return { link: text(link), ...(reload ? { reload: true } : {}) };
}
