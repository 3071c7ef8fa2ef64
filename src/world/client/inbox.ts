import type { ToWorldKind, ToWorldMessage } from '../../bridge/messages';
import type { Client } from './client';
import type { End } from './part';

export type ShellHandler<Kind extends ToWorldKind> = (client: Client, message: ToWorldMessage<Kind>) => void;

type AnyHandler = (client: Client, message: ToWorldMessage) => void;

/** What the page does with each kind of message from the shell. Kinds without a handler are ignored. */
export class Inbox {
  private readonly handlers = new Map<ToWorldKind, AnyHandler>();

  /** Returns the end of it, for what only some rooms take. */
  take<Kind extends ToWorldKind>(kind: Kind, handler: ShellHandler<Kind>): End {
    if (this.handlers.has(kind)) throw new Error(`"${kind}" already has a handler`);
    this.handlers.set(kind, handler as unknown as AnyHandler);
    return () => void this.handlers.delete(kind);
  }

  /** A failing handler leaves the page as it was and the next message its turn. */
  processEvent(client: Client, message: ToWorldMessage): void {
    try {
      this.handlers.get(message.kind)?.(client, message);
    } catch (error) {
      console.error(`The message "${message.kind}" could not be handled.`, error);
    }
  }
}
