import type { PageCommands } from '../../../src/game/commands';
import type { Visitor } from '../visitor';

/** Carries out one command. The payload is whatever the page sent: nothing about it is certain. */
export type CommandHandler = (visitor: Visitor, payload: unknown) => void | Promise<void>;

export const commandHandlers = new Map<string, CommandHandler>();

export function onCommand(name: keyof PageCommands, handler: CommandHandler): void {
  if (commandHandlers.has(name)) throw new Error(`"${name}" already has a handler.`);
  commandHandlers.set(name, handler);
}
