import type { Deed } from '../deeds';
import { documentLike, valueLike } from '../making';
import { samples } from '../there';
import { familyOf, topOf } from '../told';
import { witness } from '../witness';
import type { Habit } from '.';
import { heaped, withAll } from './ways';

/** Finds out what may be written of one kind; then takes all there is of it, and makes as much of it as may be. */
export const heaps: Habit = function* (stage, by) {
  const who = by.pick(stage.strangers);
  const { documents, values } = witness;
  for (let kinds = 0; kinds < 4; kinds++) {
    const isValue = by.in100(60);
    const path = by.pick(
      isValue ? samples(values.keys(), topOf, by) : samples(documents.keys(), familyOf, by),
    );
    for (let tries = 0; tries < 4; tries++) {
      const deed: Deed = isValue
        ? { do: 'tell', by: 'p', ...valueLike(path, who, by) }
        : { do: 'write', writes: [documentLike(path, who, by)] };
      if (!(yield { who: who.name, ...deed }).ok) continue;
      for (const way of [withAll, heaped, heaped]) {
        const more = way(JSON.stringify(deed), by);
        if (more) yield { who: who.name, ...more };
      }
      break;
    }
  }
  // What lies in a room goes with it.
  yield { who: who.name, do: 'write', writes: [{ path: `rooms/${who.name}room` }] };
};
