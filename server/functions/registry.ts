import type { IncomingMessage } from 'node:http';
import type { Caller, Platform } from '../contracts';
import type { Form } from './form';

/** One call of a cloud function. */
export interface Call {
  platform: Platform;
  request: IncomingMessage;
  /** Known by the session alone; nothing in the parameters changes it. */
  caller: Caller | undefined;
  query: URLSearchParams;
  /** A query parameter that must be there. */
  need(name: string): string;
  /** The caller, who must have signed in; guests count when `guests` says so. */
  signedIn(guests?: 'guests too'): Caller;
  json(): Promise<Record<string, unknown>>;
  form(): Promise<Form>;
}

/** A function's answer when it is not plain JSON. */
export class Reply {
  constructor(
    readonly body: string | Uint8Array,
    readonly type: string,
  ) {}
}

export interface CloudFunction {
  method: 'GET' | 'POST';
  /** What it returns goes out as JSON, unless it is a `Reply`. */
  run(call: Call): Promise<unknown> | unknown;
}

export type Project = 'main' | 'wallet';

const functions = new Map<string, CloudFunction>();

/** Adds a function to a project. Every file in the project's folder does this once for each of its functions. */
export function defineFunction(project: Project, path: `/${string}`, definition: CloudFunction): void {
  const key = `${project}${path}`;
  if (functions.has(key)) throw new Error(`The function ${path} of the ${project} project is defined twice.`);
  functions.set(key, definition);
}

export const findFunction = (project: string, path: string) => functions.get(`${project}${path}`);
