/*
 * Hands answering and speaking to worker threads, so that neither holds up the server's own
 * thread. Both share one pool and one treatment of errors.
 */
import type { NpcDialog } from '../../../src/model/npc';
import { Busy, Threads } from '../../fairness/threads';
import { HttpFault } from '../../web/http';
import type { Said } from './mind';

type Thought = { npc: NpcDialog | undefined; said: readonly Said[]; now: Date };
type Line = { line: string; height: number };

const threads = new Threads<Thought | Line, string | Uint8Array>(new URL('./thread.mjs', import.meta.url), 2);

/**
 * `Result` is the caller's word, unchecked: the thread must return text for a `Thought` and bytes
 * for a `Line`.
 */
async function apart<Result>(task: Thought | Line): Promise<Result> {
  try {
    return (await threads.run(task)) as Result;
  } catch (error) {
    // Only a full pool becomes a 503; other errors pass on unchanged.
    throw error instanceof Busy ? new HttpFault(503, 'Too many ask at once. Try again.') : error;
  }
}

/** What `answerAs` says, worked out beside everything else. */
export const think = (npc: NpcDialog | undefined, said: readonly Said[], now: Date): Promise<string> =>
  apart({ npc, said, now });

/** The same for `babble`. */
export const speak = (line: string, height = 1): Promise<Uint8Array> => apart({ line, height });
