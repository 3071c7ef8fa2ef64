import type { FromWorldKind, FromWorldMessage } from '../../../bridge/messages';
import type { Host } from './host';

export type WorldHandler<Kind extends FromWorldKind> = (
  message: FromWorldMessage<Kind>,
  host: Host,
) => void | Promise<void>;

type AnyHandler = (message: FromWorldMessage, host: Host) => void | Promise<void>;

const handlers = new Map<string, AnyHandler>();

/** Says what the shell does when a world page sends this kind of message. Kinds without a handler are ignored. */
export function handle<Kind extends FromWorldKind>(kind: Kind, handler: WorldHandler<Kind>): void {
  if (handlers.has(kind)) throw new Error(`"${kind}" already has a handler.`);
  handlers.set(kind, handler as unknown as AnyHandler);
}

/** A failing handler ends with its own message; the next one gets its turn. */
export async function dispatch(message: FromWorldMessage, host: Host): Promise<void> {
  try {
    await handlers.get(message.kind)?.(message, host);
  } catch (error) {
    console.error(`The message "${message.kind}" could not be carried out.`, error);
  }
}
