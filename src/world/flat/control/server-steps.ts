import { type Tile, type TileMap, type Vector } from '../../../engine/core';
import { CONTROLS, released, wayOf, type Controls } from '../../../game/controls';
import type { GameLine } from '../../client/game';
import type { Streamed } from '../../client/people';
import type { Steps } from './steps';

const COMMANDS = {
  up: ['playerControlUpDown', 'playerControlUpUp'],
  down: ['playerControlDownDown', 'playerControlDownUp'],
  left: ['playerControlLeftDown', 'playerControlLeftUp'],
  right: ['playerControlRightDown', 'playerControlRightUp'],
} as const;

const WAYS = { up: [0, -1], down: [0, 1], left: [-1, 0], right: [1, 0] } as const;
/**
 * Tiles. The server turns back whoever runs into something, by most of a tile: keys are let go before that. What is
 * shown of the own user is a little behind.
 */
const AHEAD = 0.45;

/** Has the game server move the own user; what is shown is what it streams. */
export class ServerSteps implements Steps {
  private controls = released();

  constructor(
    private readonly game: GameLine,
    readonly body: Streamed,
    private readonly ground: TileMap,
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

  steer(wanted: Controls): void {
    const controls = this.withoutWalls(wanted);
    for (const control of CONTROLS) {
      const held = controls[control];
      if (held === this.controls[control]) continue;
      this.controls[control] = held;
      this.game.send(COMMANDS[control][held ? 0 : 1], undefined);
    }
  }

  /** The keys that lead on: along a wall one slides. */
  private withoutWalls(wanted: Controls): Controls {
    const controls = { ...wanted };
    for (const control of CONTROLS) {
      const [x, y] = WAYS[control];
      if (controls[control] && !this.isFree(x, y)) controls[control] = false;
    }
    const way = wayOf(controls);
    if (way && way.x && way.y && !this.isFree(Math.sign(way.x), Math.sign(way.y)))
      controls.left = controls.right = false;
    return controls;
  }

  private isFree(x: number, y: number): boolean {
    const { ground, place } = this;
    const reach = AHEAD * ground.tile.width;
    const here = ground.tileOf(place);
    const there = ground.tileOf({ x: place.x + x * reach, y: place.y + y * reach, z: 0 });
    // Whoever sits on a bench may get up from it.
    return (here.x === there.x && here.y === there.y) || ground.at(there.x, there.y) === 0;
  }

  putAt({ x, y }: Pick<Vector, 'x' | 'y'>, seat?: string): void {
    // The server lets go of all keys then.
    this.controls = released();
    this.game.send('updateUserStatus', { location: { x, y }, ...(seat && { state: seat }) });
  }
}
