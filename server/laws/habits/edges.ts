import { samples } from '../there';
import { familyOf } from '../told';
import { witness } from '../witness';
import type { Habit } from '.';

/** Asks about what is hidden in ways that needn't show it. */
export const edges: Habit = function* (stage, by) {
  const hers = [...witness.documents.keys()].filter((path) => path.includes('vera'));
  for (const path of by.some(samples(hers, familyOf, by), 8))
    for (const way of ['read', 'count', 'verify', 'exists', 'missing'] as const)
      yield { who: by.pick(stage.strangers).name, do: 'compare', by: way, path };
};
