import { DEFAULT_ROOM } from '../../../src/model/platform';
import { functions, type FunctionName } from '../../../src/catalogue';
import { questionFor } from '../making';
import type { Habit } from '.';

const names = Object.keys(functions) as FunctionName[];

/** Takes a seat, perhaps before a locked door, and asks functions about everything. */
export const asking: Habit = function* (stage, by) {
  const who = by.pick(stage.strangers);
  yield { who: who.name, do: 'come', room: by.pick([DEFAULT_ROOM, 'veraroom', 'veraopen']) };
  for (const name of by.some(names, 20))
    for (let times = 0; times < 2; times++)
      yield { who: who.name, do: 'call', name, question: questionFor(name, who, stage, by) };
};
