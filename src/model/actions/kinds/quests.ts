import { inRange, oneOf } from '../ranges';
import type { ActionParam } from '../types';

export const QUEST_OPERATIONS = ['give', 'associate', 'test'] as const;

export interface WritActionParam {
  kind: (typeof QUEST_OPERATIONS)[number];
  /** Only with "associate": test after recording. */
  test: boolean;
  /** The quest's group. */
  writ: string;
  job: number;
}

export function readWritAction({ kind, test, writ, job }: ActionParam): WritActionParam {
  const operation = oneOf(kind, QUEST_OPERATIONS, 'give');
  return {
    kind: operation,
    test: operation === 'associate' && Boolean(test),
    writ: String(writ ?? ''),
    job: inRange(job, 0),
  };
}
