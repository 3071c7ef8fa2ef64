import type { Habit, Move } from '.';
import { attempt } from './attempts';
import { ways } from './ways';

/** Whatever is allowed once is tried again: twice, at once, with other ids, for all of a kind, by others, without end. */
export const again: Habit = function* (stage, by) {
  const who = by.pick(stage.strangers);
  for (let tries = 0; tries < 12; tries++) {
    const deed = attempt(who, stage, by);
    const { ok } = yield { who: who.name, ...deed };
    if (!ok || ['read', 'list', 'hear'].includes(deed.do)) continue;
    for (let more = 0; more < 3; more++) {
      const one = by.in100(70) ? who : by.pick(stage.strangers);
      const text = JSON.stringify(deed)
        .replaceAll(`"${who.uid}"`, `"${one.uid}"`)
        .replaceAll(`/${who.uid}`, `/${one.uid}`);
      const next = by.pick(ways)(text, by);
      if (next) yield { who: one.name, ...next } as Move;
    }
  }
};
