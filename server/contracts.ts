import type { IncomingMessage, ServerResponse } from 'node:http';

/** What says who sends a request. */
export type Headed = Pick<IncomingMessage, 'headers'>;

/** Who sends a request, as the session says. Nothing in a request's body can change it. */
export interface Caller {
  uid: string;
  /** Guests have no account: their `uid` is a negative number as text. */
  guest: boolean;
  email?: string;
}

/** A point on the earth, as the document store keeps it. */
export class GeoPoint {
  constructor(
    readonly latitude: number,
    readonly longitude: number,
  ) {}
}

/** What a document's field can hold on the server's side. */
export type FieldValue =
  | null
  | boolean
  | number
  | string
  | Date
  | Uint8Array
  | GeoPoint
  | FieldValue[]
  | { [key: string]: FieldValue };
export type Fields = { [key: string]: FieldValue };

export type Comparison =
  '==' | '!=' | '<' | '<=' | '>' | '>=' | 'in' | 'not-in' | 'array-contains' | 'array-contains-any';

/** What to look for in a collection. Fields can lie in maps (`a.b`); `__name__` is the document's id. */
export interface Question {
  /** All of them hold. */
  where?: [field: string, comparison: Comparison, value: FieldValue][];
  orderBy?: [field: string, direction?: 'asc' | 'desc'][];
  limit?: number;
}

/** What can be done in one step: first all reads, then all writes. */
export interface Step {
  get(path: string): Promise<Fields | undefined>;
  /** The documents in which a field has a value, by id. */
  find(collection: string, field: string, value: FieldValue): Promise<Map<string, Fields>>;
  query(collection: string, question: Question): Promise<Map<string, Fields>>;
  /** Replaces the whole document. */
  set(path: string, fields: Fields): void;
  /** Changes the named fields (dots step into maps); the whole step fails when the document is missing. */
  update(path: string, fields: Fields): void;
  remove(path: string): void;
}

/** The document store for the server's own code: no access rules, live queries hear of every change. */
export interface Documents {
  get(path: string): Promise<Fields | undefined>;
  /** Every document directly in a collection, by id. */
  list(collection: string): Promise<Map<string, Fields>>;
  /** Replaces the whole document. */
  set(path: string, fields: Fields): Promise<void>;
  /** Changes the named fields (dots step into maps); fails when the document is missing. */
  update(path: string, fields: Fields): Promise<void>;
  remove(path: string): Promise<void>;
  /** Reads and writes as one step: `change` gets the present fields and returns the new ones, or undefined to delete. */
  transact(path: string, change: (fields: Fields | undefined) => Fields | undefined): Promise<void>;
  /**
   * Reads and changes several documents as one step: all reads see one state, all writes land together or not
   * at all. When somebody else changes what was read, `work` runs again: it must do nothing else than read,
   * decide and write. What it throws ends the step, and nothing is written.
   */
  step<T>(work: (step: Step) => Promise<T>): Promise<T>;
  /** The results by id, in their order. */
  query(collection: string, question: Question): Promise<Map<string, Fields>>;
  /** Tells the present document and every later state of it, until the returned function is called. */
  watch(path: string, listener: (fields: Fields | undefined) => void): () => void;
  /**
   * The same for a query: all results by id (not in order), and those that changed since the last call,
   * undefined where one is no result any more. Both are the listener's to read, not to change.
   */
  watch(
    query: Question & { collection: string },
    listener: (found: ReadonlyMap<string, Fields>, changed: ReadonlyMap<string, Fields | undefined>) => void,
  ): () => void;
}

export type Json = null | boolean | number | string | Json[] | { [key: string]: Json };

/** The realtime store for the server's own code. */
export interface Realtime {
  get(path: string): Promise<Json>;
  set(path: string, value: Json): Promise<void>;
  /** Replaces the values at some paths below a place, all at once; null removes one. */
  update(path: string, values: Record<string, Json>): Promise<void>;
  /** Appends under a key that rises with time, and returns the key. */
  push(path: string, value: Json): Promise<string>;
  remove(path: string): Promise<void>;
}

export interface Files {
  /**
   * Stores a file and returns its download address: on this site, unless files are hosted elsewhere. What is large comes
   * as a `Blob`, and is never in one piece.
   */
  put(path: string, bytes: Uint8Array | Blob, contentType: string): Promise<string>;
  read(path: string): Promise<{ bytes: Uint8Array; contentType: string } | undefined>;
  /** Undefined where there is no file. The platform's own have no owner. */
  about(path: string): Promise<{ owner?: string } | undefined>;
  /** A file that was there goes. */
  move(from: string, to: string): Promise<void>;
  remove(path: string): Promise<void>;
}

export interface Accounts {
  /** The caller of an HTTP request or web-socket upgrade: bearer token, else the session cookie. */
  callerOf(request: Headed): Promise<Caller | undefined>;
  create(account: { uid: string; email: string; password: string; name?: string }): Promise<void>;
  /**
   * A new guest: a number of their own, and the custom token with which the page signs in as it. None of those
   * present looks like them.
   */
  newGuest(present?: Iterable<string>): Promise<{ uid: string; token: string }>;
  /** An hour's access to the stand-ins of outside services, for pages that must show a key. */
  issueServiceKey(caller: Caller): string;
  ownerOfServiceKey(key: string): Caller | undefined;
  /** Mails leave for the outbox. */
  sendMail(mail: { to: string; subject: string; text: string; link?: string }): void;
}

/** The accounts that lie in this process. They tell at once who somebody is, as live queries need it. */
export interface OwnAccounts extends Accounts {
  /** The caller that an ID token names, if the token is genuine and fresh. */
  verify(idToken: string): Caller | undefined;
}

/** Everything a function, the game server or the seed may use. */
export interface Platform {
  settings: Settings;
  documents: Documents;
  realtime: Realtime;
  files: Files;
  accounts: Accounts;
}

/** Read from the environment once, at start. */
export interface Settings {
  host: string;
  port: number;
  /** Address of the rooms' game server when it runs elsewhere; without it one is started beside this server. */
  gameServer?: string;
  /** Where people reach the platform from outside; without it, it is this machine's own. */
  address?: string;
  dataDir: string;
  demoPassword: string;
  /** The server that takes mails, and whom they come from. Without it they stay in the outbox. */
  mail?: { server: string; from: string };
  /** Where people write who ask for help. */
  supportMail?: string;
  /** The server by which browsers reach each other that can't directly, with the secret that it shares with us. */
  relay?: { host: string; secret: string };
  /** The outside service that thinks for characters. Without it they answer from their own records. */
  ai?: { address: string; key: string };
  /** Page of the service where people make their figure; the platform's own stand-in without it. */
  avatarCreator?: string;
  /** Where documents are on the hosted store: its project, and the door for what pages may not write there. */
  hosted?: { project: string; door: string };
  /** The platform's account at the service for video meetings. */
  meetings?: { key: string; secret: string; sdk?: string; number?: string };
}

/** A service that takes the requests it knows; false leaves the request to the next one. */
export type RequestHandler = (request: IncomingMessage, response: ServerResponse, url: URL) => boolean;
