import type { PageCommands } from '../../game/commands';

/** The line to the room's game server. */
export interface GameLine {
  readonly connected: boolean;
  /** Without a connection nothing happens. */
  send<Name extends keyof PageCommands>(name: Name, payload: PageCommands[Name]): void;
}
