import { isOpen, PathFinder, type Tile, type TileMap, type Vector } from '../../engine/core';
import { GROUND_REACH } from '../../game/ground';
import { cellAt, spaceAt, type RoomRecord } from '../../model/room';
import type { SpaceId } from '../../model/same-space';
import type { Footing, Ground, Seat } from '../client/ground';
import type { End } from '../client/part';

const finder = new PathFinder();
/** So many tiles are looked at for one where nobody stands. */
const MOST_TILES = 400;
/** Straight ways first: whoever steps aside stays near. */
const AROUND = [
  [1, 0], [-1, 0], [0, 1], [0, -1],
  [1, 1], [-1, -1], [1, -1], [-1, 1],
] as const; // prettier-ignore

export const tileOf = ({ x, y }: Pick<Vector, 'x' | 'y'>): Tile => ({ x: Math.floor(x), y: Math.floor(y) });
const middleOf = ({ x, y }: Tile): Vector => ({ x: x + 0.5, y: y + 0.5, z: 0 });
const keyOf = ({ x, y }: Tile) => `${x} ${y}`;

/** The ground of a room of tiles, in tiles. Occupied ones are walls. */
export class FlatGround implements Ground {
  readonly seats: Seat[] = [];

  constructor(
    private readonly map: Pick<TileMap, 'at'>,
    private readonly room: Pick<RoomRecord, 'spaces' | 'spaceSpec'>,
    /** The space one is in where the place doesn't tell. */
    private readonly present: () => SpaceId,
  ) {}

  under(x: number, y: number): Footing | undefined {
    return this.open(tileOf({ x, y })) ? { z: 0, space: this.spaceOf({ x, y }) } : undefined;
  }

  way(from: Vector, to: Vector): Vector[] {
    const [start, end] = [tileOf(from), tileOf(to)];
    if (start.x === end.x && start.y === end.y) return [middleOf(end)];
    return finder.find(this.map, start, end).map(middleOf);
  }

  clear(from: Vector, direction: Vector, far: number): number {
    for (let way = 0; way < far; way += 0.25) {
      const passed = { x: from.x + direction.x * way, y: from.y + direction.y * way };
      if (!this.open(tileOf(passed))) return way;
    }
    return far;
  }

  beside(point: Vector, others: readonly Tile[], mirrored: boolean): Vector {
    const start = tileOf(point);
    const taken = new Set(others.map((other) => keyOf(tileOf(other))));
    const seen = new Set([keyOf(start)]);
    const waiting = [start];
    const side = mirrored ? -1 : 1;
    for (let looked = 0; looked < MOST_TILES && waiting.length > 0; looked += 1) {
      const tile = waiting.shift()!;
      const free = this.open(tile);
      if (free && !taken.has(keyOf(tile))) return middleOf(tile);
      for (const [dx, dy] of AROUND) {
        const next = { x: tile.x + dx * side, y: tile.y + dy * side };
        // Nobody is put behind a wall; whoever would begin within one gets out of it.
        if (seen.has(keyOf(next)) || (free && !this.open(next))) continue;
        seen.add(keyOf(next));
        waiting.push(next);
      }
    }
    return middleOf(start);
  }

  addSeat(seat: Seat): End {
    this.seats.push(seat);
    return () => void this.seats.splice(this.seats.indexOf(seat), 1);
  }

  /** Things block tiles here, which the stage's walls know. */
  block(): End {
    return () => undefined;
  }

  private open({ x, y }: Tile): boolean {
    return Math.max(Math.abs(x), Math.abs(y)) <= GROUND_REACH && isOpen(this.map.at(x, y), x, y);
  }

  private spaceOf({ x, y }: Tile): SpaceId {
    const { spaces, spaceSpec } = this.room;
    if (spaces?.length) return spaceAt(spaces, tileOf({ x, y }));
    return spaceSpec ? cellAt(spaceSpec, { x, y }) : this.present();
  }
}
