import { documentRules } from '.';
import type { Show } from './types';

/** What somebody with an account, and no part in them, sees of the documents there; undefined where it is all or nothing. */
export function shownToStrangers(path: string): Show | undefined {
  const caller = { uid: 'stranger', guest: false };
  const show = documentRules.mayRead({
    path,
    caller,
    lookUp: () => undefined,
    find: () => [],
    read: () => null,
  });
  return typeof show === 'function' ? show : undefined;
}
