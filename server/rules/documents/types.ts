import type { Caller, Fields, Json } from '../../contracts';

/** Who asks, and what else a rule may look up to decide. */
export interface Request {
  /** Undefined when nobody is signed in. */
  caller: Caller | undefined;
  /** The stored fields of another document, such as the room whose administrators count. */
  lookUp(path: string): Fields | undefined;
  /** The documents of a collection in which a field has a value; all of them where none is named. */
  find(collection: string, field?: string, value?: string): Fields[];
  /** What stands at a path of the realtime store. */
  read(way: readonly string[]): Json;
}

export interface ReadRequest extends Request {
  /** A document's path, or a collection's for a query. */
  path: string;
}

export interface WriteRequest extends Request {
  path: string;
  /** Undefined when the document is new. */
  before: Fields | undefined;
  /** Undefined when the document is deleted. */
  after: Fields | undefined;
  /** Names of the top fields that differ. */
  changed: readonly string[];
  /** As it is to be stored, where that isn't the form in which records are read today. */
  written?: () => Fields;
  /**
   * Other documents as they are now, and as they will be once all that is written together is done. Whatever a rule asks by
   * `lookUp` and `find` holds for both: it is asked once for each.
   */
  now: Request['lookUp'];
  then: Request['lookUp'];
}

/** Leaves out of a document what its reader must not see. */
export interface Show {
  (fields: Fields): Fields;
  /**
   * Hidden fields by whose exact value a document may be looked up, since nobody guesses it. All others are closed
   * to queries: whoever tried every birthday would know everybody's.
   */
  findable?: readonly string[];
}

/** What else is written with somebody's document, in the same step: the server's own records, by their paths. */
export type Follow = (
  path: string,
  fields: () => Fields,
  lookUp: Request['lookUp'],
) => readonly [path: string, fields: Fields][];

/** The documents for whoever clears away what somebody has deleted. What is put is seen by all that is read later. */
export interface Leaving extends Pick<Request, 'lookUp'> {
  /** The next few documents of a collection by their ids; the first ones where none is named. */
  some(collection: string, after?: string): [id: string, fields: Fields][];
  /** Without fields it goes. */
  put(path: string, fields: Fields | undefined): void;
  /** As much is done as has room in one step. */
  readonly isFull: boolean;
}

/** The same for a document that somebody (`by`) deletes: what becomes of all that lies in it. */
export type Leave = (path: string, before: Fields, stores: Leaving, by: string) => void;

/** What the document store asks before it answers or changes anything. */
export interface DocumentRules {
  /** False for nothing at all, true for everything, a function for a part of each document. */
  mayRead(request: ReadRequest): boolean | Show;
  mayWrite(request: WriteRequest): boolean;
  follow?: Follow;
  leave?: Leave;
  /** Whether the caller comes first in a list to which others add as well. */
  isHost?(request: Request, list: string): boolean;
  /** Most bytes that somebody's document there may have, as the hosted store counts them. */
  largest?(path: string): number;
}
