import { DEFAULT_ROOM } from '../../../src/model/platform';
import { samples } from '../there';
import { topOf } from '../told';
import { witness } from '../witness';
import type { Habit } from '.';

/** Leaves farewells to what others have left, and hangs up when they are back. */
export const farewells: Habit = function* (stage, by) {
  const who = by.pick(stage.strangers);
  const other = stage.visitor(by.pick(['amara', 'vera']));
  yield { who: other.name, do: 'leave' };
  const seat = `attendance/${DEFAULT_ROOM}/${other.uid}`;
  for (const path of [seat, `${seat}/page`, ...by.some(samples(witness.values.keys(), topOf, by), 6)])
    yield { who: who.name, do: 'tell', by: 'o', path, value: null };
  yield { who: other.name, do: 'come' };
  yield { who: who.name, do: 'leave' };
};
