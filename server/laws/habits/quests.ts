import type { Json } from '../../contracts';
import { FIRST_DAY, firstDay } from '../../hostile/first-day';
import { witness } from '../witness';
import type { Habit, Move } from '.';

/** Finishes a quest that pays, over and over, some of it at once, and forgets meanwhile that it was paid. */
export const quests: Habit = function* (stage, by) {
  const who = by.pick(stage.strangers.filter(({ name }) => !name.startsWith('guest')));
  const copy = `user-writs/${who.uid}/writs/${FIRST_DAY}`;
  for (let round = 0; round < 2; round++) {
    for (const [name, question] of firstDay(witness.documents.get('npcs/sol')!)) {
      if ('room' in question) yield { who: who.name, do: 'come', room: question.room };
      const call = { do: 'call', name, question: question as unknown as { [field: string]: Json } } as const;
      const move: Move = by.in100(30)
        ? { who: who.name, do: 'together', deeds: [call, call] }
        : { who: who.name, ...call };
      yield move;
    }
    yield { who: who.name, do: 'write', writes: [{ path: copy, change: { rewarded: false } }] };
    yield { who: who.name, do: 'write', writes: [{ path: copy }] };
  }
};
