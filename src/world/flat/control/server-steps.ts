import type { Tile } from '../../../engine/core';
import { CONTROLS, released, type Controls } from '../../../game/controls';
import type { GameLine } from '../../client/game';
import type { Streamed } from '../../client/people';
import type { Steps } from './steps';

const COMMANDS = {
  up: ['playerControlUpDown', 'playerControlUpUp'],
  down: ['playerControlDownDown', 'playerControlDownUp'],
  left: ['playerControlLeftDown', 'playerControlLeftUp'],
  right: ['playerControlRightDown', 'playerControlRightUp'],
} as const;

/** Has the game server move the own user; what is shown is what it streams. */
export class ServerSteps implements Steps {
  private controls = released();

  constructor(
    private readonly game: GameLine,
    readonly body: Streamed,
  ) {}

  get place() {
    return this.body.translation;
  }

  get direction() {
    return this.body.direction;
  }

  walkTo({ x, y }: Tile, { seat, runs }: { seat?: string; runs: boolean }): void {
    this.game.send('playerControlToTile', { x, y, ...(seat && { sit: seat }), r: runs });
  }

  steer(controls: Controls): void {
    for (const control of CONTROLS) {
      const held = controls[control];
      if (held === this.controls[control]) continue;
      this.controls[control] = held;
      this.game.send(COMMANDS[control][held ? 0 : 1], undefined);
    }
  }

  putOn({ x, y }: Tile): void {
    this.game.send('updateUserStatus', { location: { x, y } });
  }
}
