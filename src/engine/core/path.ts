import { Component } from './component';
import type { Entity } from './entity';
import { isOpen, PathFinder, type TileTest } from './path-finder';
import { STILL, type Pace } from './network/streamed';
import type { Tile, TileMap } from './tile-map';
import { vector } from './vector';

export interface PathEvents {
  started: [];
  /** The entity is on the tile `points[index]`; `last` says that the path ends there. */
  pointComplete: [index: number, last: boolean];
}

export type Compass = 'N' | 'NE' | 'E' | 'SE' | 'S' | 'SW' | 'W' | 'NW';

/** Clockwise from east, as seen on the ground with y downwards. */
const COMPASS: readonly Compass[] = ['E', 'SE', 'S', 'SW', 'W', 'NW', 'N', 'NE'];

/** The direction of a move on the ground; an isometric ground is seen turned by an eighth. */
export function compass(dx: number, dy: number, isometric = false): Compass {
  const eighth = Math.round(Math.atan2(dy, dx) / (Math.PI / 4)) + (isometric ? 1 : 0);
  return COMPASS[(eighth + 8) % 8]!;
}

/** Walks its entity along tiles. `entity.path.clear().add(5, 3).start()` */
export class Path extends Component<PathEvents> {
  static override readonly componentId = 'path';

  /** Tiles a second. */
  speed = 2;
  diagonal = true;
  /** Which tiles may be crossed. */
  test: TileTest = isOpen;
  readonly points: Tile[] = [];
  /** The point that is walked to. */
  next = 0;
  active = false;

  /** The tile of the next point. Thousands walk on a server, and fetching each one's point costs more than the step. */
  private column = 0;
  private line = 0;
  private readonly target = vector();

  constructor(
    entity: Entity,
    /** The ground whose tiles are searched, and whose tile size counts. */
    public map: TileMap,
    public finder = new PathFinder(),
  ) {
    super(entity);
  }

  /**
   * Goes on from the end of the path, or from where the entity stands.
   *
   * @param x Column of the tile.
   * @param y Row of the tile.
   * @returns False when no way leads there.
   */
  add(x: number, y: number): boolean {
    const from = this.points[this.points.length - 1] ?? this.map.tileOf(this.entity.translation);
    if (from.x === x && from.y === y) return true;
    const way = this.finder.find(this.map, from, { x, y }, this.diagonal, this.test);
    for (const point of way) this.points.push(point);
    return way.length > 0;
  }

  clear(): this {
    this.points.length = 0;
    this.next = 0;
    this.active = false;
    return this;
  }

  start(): void {
    if (this.active || this.next >= this.points.length) return;
    this.active = true;
    this.aim();
    this.emit('started');
  }

  stop(): void {
    this.active = false;
  }

  /** Where the current stretch leads, as it is seen; null when nothing is walked. */
  get direction(): Compass | null {
    const point = this.points[this.next];
    if (!this.active || !point) return null;
    const at = this.entity.translation;
    const { x, y } = this.centre();
    const before = this.points[this.next - 1];
    if (before) return compass(point.x - before.x, point.y - before.y, this.map.isometricMounts);
    return compass(x - at.x, y - at.y, this.map.isometricMounts);
  }

  /** How the entity moves until the path turns or ends. */
  get pace(): Pace {
    if (!this.active) return STILL;
    const { width, height } = this.map.tile;
    const [across, along] = this.toNext;
    const way = Math.hypot(across, along);
    if (way === 0) return STILL;
    const [dx, dy] = [across / way, along / way];
    const far = way + this.straightOn(dx, dy);
    return {
      x: dx * this.speed * width,
      y: dy * this.speed * height,
      lasts: (far / this.speed) * 1000,
    };
  }

  /** Milliseconds until it comes to the next point. */
  get untilPoint(): number {
    return (Math.hypot(...this.toNext) / this.speed) * 1000;
  }

  /** The way to the next point, in tiles. */
  private get toNext(): [across: number, along: number] {
    const { width, height } = this.map.tile;
    const at = this.entity.translation;
    const { x, y } = this.centre();
    return [(x - at.x) / width, (y - at.y) / height];
  }

  /** How many tiles the path leads on in that direction after the next point. */
  private straightOn(dx: number, dy: number): number {
    const { points, next } = this;
    let far = 0;
    for (let index = next + 1; index < points.length; index++) {
      const [from, to] = [points[index - 1]!, points[index]!];
      const way = Math.hypot(to.x - from.x, to.y - from.y);
      if (Math.hypot(to.x - from.x - dx * way, to.y - from.y - dy * way) > 1e-6) break;
      far += way;
    }
    return far;
  }

  override update(delta: number): void {
    let left = (this.speed * delta) / 1000;
    // Long steps pass several points: each is reached and told of.
    while (this.active && left > 0) left = this.walk(left);
  }

  /** Walks towards the next point for so many tiles at most; returns what is left beyond it. */
  private walk(tiles: number): number {
    const { width, height } = this.map.tile;
    const at = this.entity.translation;
    const { x, y } = this.centre();
    const [across, along] = [(x - at.x) / width, (y - at.y) / height];
    const way = Math.sqrt(across * across + along * along);
    if (way > tiles) {
      const part = tiles / way;
      this.entity.translateBy((x - at.x) * part, (y - at.y) * part);
      return 0;
    }
    this.entity.translateTo(x, y);
    const index = this.next;
    const last = index === this.points.length - 1;
    this.next += 1;
    if (last) this.active = false;
    else this.aim();
    this.emit('pointComplete', index, last);
    return tiles - way;
  }

  private aim(): void {
    const { x, y } = this.points[this.next]!;
    this.column = x;
    this.line = y;
  }

  /** The middle of the tile that is walked to. */
  private centre() {
    const { width, height } = this.map.tile;
    this.target.x = (this.column + 0.5) * width;
    this.target.y = (this.line + 0.5) * height;
    return this.target;
  }
}
