import {
  BY_SCRIPT,
  functionAddress,
  functions,
  type Answer,
  type FunctionName,
  type Question,
} from '../catalogue';
import { loadConfig } from './config';
import { underWay } from './under-way';
import { makeWish } from './wishes';

/** The backend refused a call or could not carry it out; the message is in its own words. */
export class CallRefused extends Error {
  constructor(
    readonly status: number,
    message: string,
    /** What the refusal is known by, where pages say it in the reader's language. */
    readonly reason?: string,
  ) {
    super(message);
  }
}

export interface CallOptions {
  /** The call goes on when the page has gone. */
  keepalive?: boolean;
  signal?: AbortSignal;
}

type Given<F extends FunctionName> =
  Record<never, never> extends Question<F>
    ? [question?: Question<F>, options?: CallOptions]
    : [question: Question<F>, options?: CallOptions];

/** Milliseconds in which a connection often comes back. */
const RECOVERY = 1000;

/** Functions that know their requests carry each out once, however often it is sent. */
const isOnce = (name: FunctionName) => 'request' in functions[name].question;

/** Else the server may have fulfilled it all the same, or did so before: it had no time now, or something else failed. */
export const isRefusal = (fault: unknown): fault is CallRefused =>
  fault instanceof CallRefused && fault.status < 500 && fault.status !== 429;

/** What a question is about: a thing, by its id or with it, or a quest. */
const thingIn = ({ item, quest }: { item?: unknown; quest?: unknown }): string =>
  String((item as { objectId?: string } | null | undefined)?.objectId ?? item ?? quest ?? '');

/**
 * Asks a cloud function. The session's cookie says who is asking. What must happen once gets an id here, unless the question
 * has one.
 */
export const call = <F extends FunctionName>(name: F, ...given: Given<F>): Promise<Answer<F>> =>
  underWay(askOnce(name, ...given));

async function askOnce<F extends FunctionName>(
  name: F,
  ...[question, options]: Given<F>
): Promise<Answer<F>> {
  const given: { request?: unknown; item?: unknown; quest?: unknown } = question ?? {};
  if (!isOnce(name) || given.request !== undefined) return ask(name, given, options);
  const wish = makeWish(`${name} ${JSON.stringify(given)}`, thingIn(given));
  try {
    const answer = await ask(name, { ...given, request: wish.request }, options);
    wish.end('done');
    return answer;
  } catch (fault) {
    wish.end(isRefusal(fault) ? 'refused' : undefined);
    throw fault;
  }
}

async function ask<F extends FunctionName>(
  name: F,
  question: object,
  options?: CallOptions,
): Promise<Answer<F>> {
  const config = await loadConfig();
  const { method, body, answer, tells } = functions[name];
  const address = functionAddress(config, name, body ? undefined : (question as Question<F>));
  const send = async () => {
    const asked = body ? written(body, question) : !tells && { headers: BY_SCRIPT };
    const response = await fetch(address, { ...options, method, ...asked });
    if (!response.ok) throw await faultOf(response);
    const read = { json: () => response.json(), text: () => response.text(), nothing: () => undefined };
    return (await read[answer.as]()) as Answer<F>;
  };
  return send().catch(async (fault: unknown) => {
    // The answer may be lost and the wish fulfilled: the server says then what it has said.
    if (!isOnce(name) || fault instanceof CallRefused || options?.signal?.aborted) throw fault;
    await new Promise((resolve) => setTimeout(resolve, RECOVERY));
    return send();
  });
}

function written(body: 'json' | 'form', question: object): RequestInit {
  if (body === 'json')
    return { headers: { 'Content-Type': 'application/json' }, body: JSON.stringify(question) };
  const form = new FormData();
  for (const [name, value] of Object.entries(question) as [string, unknown][]) {
    if (value instanceof Blob) form.set(name, value, value instanceof File ? value.name : name);
    else if (value !== undefined) form.set(name, typeof value === 'string' ? value : JSON.stringify(value));
  }
  return { body: form };
}

async function faultOf(response: Response): Promise<CallRefused> {
  const answer = (await response.json().catch(() => undefined)) as Record<string, unknown> | undefined;
  const { error, reason } = answer ?? {};
  const message = typeof error === 'string' ? error : `The backend answered ${response.status}.`;
  return new CallRefused(response.status, message, typeof reason === 'string' ? reason : undefined);
}
