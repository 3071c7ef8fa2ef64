import type { Step } from '../deeds';
import type { Stage } from '../stage';
import type { Answer } from '../visitor';
import type { Change } from '../witness';

/** What has happened at a step. */
export interface Happened {
  step: Step;
  answer: Answer;
  /** What strangers were told without asking. */
  heard: string;
  changes: readonly Change[];
  /** The longest that the server has worked without a break, in milliseconds of processor time. */
  piece: number;
  stage: Stage;
}

/** A law that is broken: in few words, which are the same each time, and what was seen. */
export type Breach = [law: string, seen: string];
export type Law = (happened: Happened) => Breach[];
