import { computed, linkedSignal, type Signal, signal } from '@angular/core';
import { plain } from '../../../model/texts/letters';

const PAGE = 30;

/**
 * Shows the beginning of a long list, and more of it as one goes on. What is searched begins anew. `page`: as many as
 * fill a screen and a little more.
 */
export function longList<T>(all: Signal<readonly T[]>, search: Signal<string> = signal(''), page = PAGE) {
  const most = linkedSignal({ source: search, computation: () => page });
  return {
    shown: computed(() => all().slice(0, most())),
    hasMore: computed(() => all().length > most()),
    more: () => most.update((count) => count + page),
    /** For lists that one goes through by a button: a few presses reach the end of any. */
    twiceAsMany: () => most.update((count) => 2 * count),
  };
}

/** Those whose name holds what is typed, with or without accents. */
export function named<T>(
  list: readonly T[],
  nameOf: (one: T) => string | undefined,
  search: string,
): readonly T[] {
  const wanted = plain(search);
  return wanted ? list.filter((one) => plain(nameOf(one)).includes(wanted)) : list;
}
