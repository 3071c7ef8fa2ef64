import type { FromWorldKind, FromWorldMessage } from '../../../bridge/messages';
import { isUndone, tellUndone } from '../../services/unheard';
import type { Host } from './host';
import { loadAnswer } from './late';

export type WorldHandler<Kind extends FromWorldKind> = (
  message: FromWorldMessage<Kind>,
  host: Host,
) => void | Promise<void>;

type AnyHandler = (message: FromWorldMessage, host: Host) => void | Promise<void>;

const handlers = new Map<string, AnyHandler>();
/** Told once each, however often they come. */
const missed = new Set<string>();

/** What a world page tells without expecting anything. The host hears of the last two on the window. */
export const NEEDS_NO_ANSWER: readonly FromWorldKind[] = [
  'addToTable',
  'jitsiOff',
  'keyAction',
  'walking',
  'pictureDone',
  'firstStep',
  'characterDone',
  'roomReady',
];

/** Says what the shell does when a world page sends this kind of message. */
export function handle<Kind extends FromWorldKind>(kind: Kind, handler: WorldHandler<Kind>): void {
  if (handlers.has(kind)) throw new Error(`"${kind}" already has a handler.`);
  handlers.set(kind, handler as unknown as AnyHandler);
}

/**
 * Many people press everything twice: a thing that still waits for the user's answer, or for what it needs to ask, doesn't
 * ask again. For handlers that end with the answer. `about` names what is asked, where that isn't the message's `id`.
 */
export function once<Message extends object>(
  handler: (message: Message, host: Host) => void | Promise<void>,
  about = (message: Message) => (message as { id?: string }).id,
): (message: Message, host: Host) => Promise<void> {
  const asking = new Set<string | undefined>();
  return async (message, host) => {
    const asked = about(message);
    if (asking.has(asked)) return;
    asking.add(asked);
    try {
      await handler(message, host);
    } finally {
      asking.delete(asked);
    }
  };
}

/** The kinds that have a handler by now. */
export const handledKinds = (): readonly string[] => [...handlers.keys()];

/** A failing handler ends with its own message; the next one gets its turn. */
export async function dispatch(message: FromWorldMessage, host: Host): Promise<void> {
  const { kind } = message;
  try {
    if (!handlers.has(kind)) await loadAnswer('world', kind);
    const handler = handlers.get(kind);
    if (handler) await handler(message, host);
    else tellMissed(kind);
  } catch (error) {
    console.error(`The message "${kind}" could not be carried out.`, error);
    if (isUndone(error)) tellUndone(error, host);
  }
}

function tellMissed(kind: FromWorldKind): void {
  if (missed.has(kind) || NEEDS_NO_ANSWER.includes(kind)) return;
  missed.add(kind);
  console.warn(`The world sent "${kind}", which nothing in the shell answers yet.`);
}
