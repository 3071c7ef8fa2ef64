import type { IncomingHttpHeaders } from 'node:http';
import type { Caller, Fields } from '../../contracts';

/** Where game servers of other processes and machines reach the backend. */
export const LINK_PATH = '/rooms-link';

/** The backend's first word, and the answer to the one of the game server. */
export type Greeting = { challenge: string } | { seal: string };
/** The game server's only word before it is trusted. */
export interface Introduction {
  challenge: string;
  seal: string;
}

/** What a game server asks. `n` is the question's number, under which all its answers come. */
export type Question = { n: number } & (
  | { get: string }
  | { watch: string }
  | { watchAll: string }
  | { who: IncomingHttpHeaders }
  | { keyOf: string; uid: string }
  | { letInto: string; uid: string; lasting: number }
  | { wasLetInto: string; uid: string }
  | { end: true }
);

export type Answer = { n: number } & (
  | { fields: Fields | null }
  /** The documents that changed since the last answer; in the first one, all there are. */
  | { changed: Record<string, Fields | null> }
  | { caller: Caller | null }
  | { carried: boolean }
  | { letIn: boolean }
  | { done: true }
  | { fault: string }
);
