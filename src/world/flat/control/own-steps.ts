/*
 * Moves an unseen entity over the tile map, whose translation is the user's place in scene units.
 * A walker takes it along a path to a tile, while held keys push it on at each update and drop
 * that path. Steering only stores the keys; the legs read place and direction afterwards.
 */
import { compass, Entity, Path, type Tile, type TileMap, type Vector } from '../../../engine/core';
import { released, wayOf, type Controls } from '../../../game/controls';
import { standing } from '../../../game/direction';
import { RUN_SPEED, WALK_SPEED, Walker } from '../../../game/walker';
import type { Steps } from './steps';

/** Moves the own user in rooms without a game server. Along walls one slides. */
export class OwnSteps extends Entity implements Steps {
  direction = 'stop';
  private controls = released();
  private runs = false;
  /**
   * True while keys move the user. Without it, each update without keys would end a walk's
   * direction or a seat's pose.
   */
  private strides = false;
  private readonly path: Path;
  private readonly walker: Walker;

  /** Whoever moved the user until now has them at a place and in a pose. */
  constructor(
    private readonly ground: TileMap,
    before?: Steps,
  ) {
    super();
    this.mount(ground);
    if (before) {
      this.translateTo(before.place.x, before.place.y);
      // A seat is kept, but a walk isn't carried over, so its direction turns into the standing
      // one.
      this.direction = before.direction.startsWith('sit') ? before.direction : standing(before.direction);
    }
    this.path = this.addComponent(Path, ground);
    this.walker = new Walker(this.path, this);
  }

  get place() {
    return this.translation;
  }

  walkTo({ x, y }: Tile, { seat, runs }: { seat?: string; runs: boolean }): void {
    this.walker.walkTo(x, y, { speed: runs ? RUN_SPEED : WALK_SPEED, seat });
  }

  steer(controls: Controls, runs: boolean): void {
    // Copied, because the caller goes on changing its own object.
    this.controls = { ...controls };
    this.runs = runs;
  }

  /**
   * Takes tiles, not scene units. The path goes first, or it would lead the user away again.
   */
  putAt({ x, y }: Pick<Vector, 'x' | 'y'>, seat = 'stop'): void {
    const { width, height } = this.ground.tile;
    this.path.clear();
    this.direction = seat;
    this.translateTo(x * width, y * height);
  }

  override update(delta: number): void {
    const way = wayOf(this.controls);
    if (way) this.stride(way, delta);
    else if (this.strides) this.halt();
  }

  end(): void {
    this.destroy();
  }

  private stride(way: { x: number; y: number }, delta: number): void {
    this.path.clear();
    this.strides = true;
    // Speeds are tiles a second and delta is milliseconds: at 50 ms and tiles of 40, twice the
    // speed in scene units.
    const length = ((this.runs ? RUN_SPEED : WALK_SPEED) * delta * this.ground.tile.width) / 1000;
    const [x, y] = [way.x * length, way.y * length];
    this.direction = compass(way.x, way.y, this.ground.isometricMounts);
    // Along a wall one slides.
    if (!this.tryStep(x, y) && !this.tryStep(x, 0) && !this.tryStep(0, y))
      this.direction = standing(this.direction);
  }

  private tryStep(x: number, y: number): boolean {
    // A missing part is no step: else a key straight into a wall would count as walking on the
    // spot.
    if (!x && !y) return false;
    const { translation, ground } = this;
    const from = ground.tileOf(translation);
    const to = ground.tileOf({ x: translation.x + x, y: translation.y + y, z: 0 });
    // Whoever sits on a bench may get up from it.
    const stays = from.x === to.x && from.y === to.y;
    // Zero is free floor. Only the tile where the step ends is looked at.
    if (!stays && ground.at(to.x, to.y) !== 0) return false;
    this.translateBy(x, y);
    return true;
  }

  private halt(): void {
    this.strides = false;
    this.direction = standing(this.direction);
  }
}
