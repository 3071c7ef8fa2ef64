import type { Reactive } from './resolve';

/** The lists of a task board that a thing opens to whoever uses it. */
export const listsShownBy = (thing: Reactive): string[] =>
  Object.values(thing.triggers ?? {})
    .flat()
    .filter((action) => action?.kind === 'container' && action.param?.['isTrello'] === true)
    .map((action) => String(action?.param['trelloListId'] ?? ''))
    .filter(Boolean);
