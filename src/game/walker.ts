import type { Path } from '../engine/core/path';
import { isOpen } from '../engine/core/path-finder';
import { headingTo, standing } from './direction';

/** Tiles a second. */
export const WALK_SPEED = 2;
export const RUN_SPEED = 4;

export interface WalkOptions {
  speed: number;
  /** The pose to take on arrival, as on a seat. */
  seat?: string;
}

/** Walks an entity to a tile and tells its poses on the way: "SE" while it walks, "PSE" when it stands again. */
export class Walker {
  private seat: string | undefined;

  /** @param body holds the name of the pose shown, which others may also change */
  constructor(
    private readonly path: Path,
    private readonly body: { direction: string },
  ) {
    path.on('pointComplete', (_, last) => this.reach(last));
  }

  /** The target may lie anywhere on its tile. */
  walkTo(x: number, y: number, { speed, seat }: WalkOptions): void {
    const [column, line] = [Math.trunc(x), Math.trunc(y)];
    const { path, body } = this;
    const from = path.map.tileOf(path.entity.translation);
    body.direction = headingTo(column - from.x, line - from.y);
    this.seat = seat;
    path.clear().speed = speed;
    // Benches block the way, yet one sits down on them.
    path.test = seat ? (value, tx, ty) => isOpen(value, tx, ty) || (tx === column && ty === line) : isOpen;
    const found = path.add(column, line);
    if (path.points.length > 0) path.start();
    else body.direction = found && seat ? seat : 'stop';
  }

  get walking(): boolean {
    return this.path.active;
  }

  private reach(last: boolean): void {
    if (!last) this.body.direction = this.path.direction ?? this.body.direction;
    else this.body.direction = this.seat ?? standing(this.body.direction);
  }
}
