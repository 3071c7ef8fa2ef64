import type { Chance } from '../chance';
import type { Deed } from '../deeds';
import type { Stage } from '../stage';
import type { Answer } from '../visitor';

export type Move = Deed & { who: string };

/** Something that somebody goes about in several steps, each knowing what came of the one before. Others act meanwhile. */
export type Habit = (stage: Stage, by: Chance) => Generator<Move, void, Answer>;
