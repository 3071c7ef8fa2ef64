import type { Chance } from './chance';
import type { Habit, Move } from './habits';
import { again } from './habits/again';
import { asking } from './habits/asking';
import { copies } from './habits/copies';
import { edges } from './habits/edges';
import { farewells } from './habits/farewells';
import { heaps } from './habits/heaps';
import { holding } from './habits/holding';
import { listening } from './habits/listening';
import { playing } from './habits/playing';
import { quests } from './habits/quests';
import { shown } from './habits/shown';
import { twoThings } from './habits/two-things';
import type { Script } from './play';
import { SPAN, type Stage } from './stage';
import type { Answer } from './visitor';

/** What strangers go about. Most of it is to try whatever there is. */
const habits: readonly Habit[] = [
  ...[again, again, heaps, heaps, twoThings, twoThings, asking],
  ...[copies, edges, farewells, holding, listening, playing, quests, shown],
];

/** So many are at it at once. */
const AT_ONCE = 3;
const EVERY = 1000;
/** When the hour ends, so do the strangers' sessions. */
const MOST = (0.9 * SPAN) / EVERY;
const TRIES = 100;

/** So many steps of several strangers, in whatever order. The same draws give the same ones. */
export function strangersIn(stage: Stage, by: Chance, length: number, some = habits): Script {
  const going: Generator<Move, void, Answer>[] = [];
  let last: Generator<Move, void, Answer> | undefined;
  let at = 0;
  const answered = new Map<Generator<Move, void, Answer>, Answer>();
  return (before) => {
    if (last && before) answered.set(last, before);
    // Some find nothing to do.
    for (let tries = 0; at < Math.min(length, MOST) && tries < TRIES; tries++) {
      while (going.length < AT_ONCE) going.push(by.pick(some)(stage, by));
      const one = by.pick(going);
      const { value: move, done } = one.next(answered.get(one)!);
      if (done || !move) going.splice(going.indexOf(one), 1);
      else {
        last = one;
        return { ...move, at: ++at * EVERY };
      }
    }
    return undefined;
  };
}
