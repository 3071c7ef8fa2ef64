import type { IncomingMessage } from 'node:http';
import type { Answer, DocumentPath, FunctionName, Question } from '../../src/catalogue';
import type { Caller, Platform } from '../contracts';

/** What a cloud function works with, beside its question. */
export interface Call {
  platform: Platform;
  request: IncomingMessage;
  /** Known by the session alone; nothing in the question changes it. */
  caller: Caller | undefined;
  /** The caller, who must have signed in; guests count when `guests` says so. */
  signedIn(guests?: 'guests too'): Caller;
  /** A stored record of the catalogue, such as `read(documents.users().at(uid))`. */
  read<T>(place: DocumentPath<T>): Promise<T | undefined>;
}

/** An answer that is a file. */
export class Reply {
  constructor(
    readonly body: string | Uint8Array,
    readonly type: string,
  ) {}
}

type Result<F extends FunctionName> = Answer<F> | Reply;
export type Run<F extends FunctionName> = (
  question: Question<F>,
  call: Call,
) => Result<F> | Promise<Result<F>>;

const defined = new Map<string, Run<never>>();

/** Says how a function of the catalogue is answered. The question has been checked when `run` gets it. */
export function defineFunction<F extends FunctionName>(name: F, run: Run<F>): void {
  if (defined.has(name)) throw new Error(`The function ${name} is defined twice.`);
  defined.set(name, run as Run<never>);
}

export const findFunction = (name: string) => defined.get(name) as Run<FunctionName> | undefined;
