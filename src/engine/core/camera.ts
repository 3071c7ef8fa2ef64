import { Entity } from './entity';
import { toGround, toScreen } from './ground';
import { placeInWorld, placeOnScreen } from './place';
import { vector, type Rectangle, type Vector } from './vector';
import { objectMaker } from './visual';

interface Pan {
  readonly from: Vector;
  readonly to: Vector;
  readonly duration: number;
  elapsed: number;
}

/** How smoothing values are meant: the part of the way made in one frame of a 60 Hz screen. */
const FRAME = 1000 / 60;

const part = (smoothing: number, delta: number) =>
  smoothing <= 1 ? 1 : 1 - (1 - 1 / smoothing) ** (delta / FRAME);

/**
 * What a viewport looks through. Its scale is the zoom. In a flat world its place is the screen point in
 * the middle of the view; in a 3D world it is a place like any other.
 */
export class Camera extends Entity {
  static override readonly classId: string = 'Camera';
  /** Someone else moves the 3D camera (a headset, a marker). */
  driven = false;
  /** Turns the 3D camera to this point in every step. */
  looking: Vector | null = null;
  /** The middle of the view stays over this part of the ground. */
  limit: (Rectangle & { readonly isometric?: boolean }) | null = null;

  private target: Entity | null = null;
  private smoothing = 1;
  private turning: Entity | null = null;
  private turnSmoothing = 1;
  private pan: Pan | null = null;
  private readonly goal = vector();
  private readonly inside = vector();

  constructor(
    /** Sees without perspective and from straight above, as rooms of tiles and pictures are seen. */
    readonly flat = false,
  ) {
    super();
    this.model(objectMaker()?.camera(flat));
  }

  /**
   * Goes with an entity.
   *
   * @param smoothing 1 stays right over it; the higher, the lazier.
   * @example
   * view.camera.follow(cat, 8);
   */
  follow(target: Entity, smoothing = 1): void {
    this.target = target;
    this.smoothing = smoothing;
    this.pan = null;
  }

  followRotation(target: Entity, smoothing = 1): void {
    this.turning = target;
    this.turnSmoothing = smoothing;
  }

  stopFollowing(): void {
    this.target = null;
    this.turning = null;
  }

  /** Jumps to an entity. */
  lookAt(target: Entity): void {
    this.placeOf(target);
    this.moveTo(this.goal.x, this.goal.y);
  }

  /**
   * Moves on by so many scene units.
   *
   * @param duration Milliseconds.
   */
  panBy(x: number, y: number, z: number, duration: number): void {
    const { translation: at } = this;
    this.startPan(vector(at.x + x, at.y + y, at.z + z), duration);
  }

  /**
   * Moves to a point, or to where an entity stands now.
   *
   * @param duration Milliseconds.
   */
  panTo(target: Entity | Vector, duration: number): void {
    const to = target instanceof Entity ? this.placeOf(target) : target;
    this.startPan(vector(to.x, to.y, target instanceof Entity ? this.translation.z : to.z), duration);
  }

  /** Follows and pans. The engine calls it after everybody has moved. */
  track(delta: number): void {
    if (this.driven) return;
    if (this.target?.destroyed) this.target = null;
    if (this.turning?.destroyed) this.turning = null;
    if (this.pan) this.continuePan(this.pan, delta);
    else if (this.target) {
      const { translation: at } = this;
      const { x, y } = this.placeOf(this.target);
      const step = part(this.smoothing, delta);
      this.moveTo(at.x + (x - at.x) * step, at.y + (y - at.y) * step);
    }
    if (this.turning) {
      const { rotation: turn } = this;
      const goal = -(this.turning.rotation.z + (this.turning.parent?.rotation.z ?? 0));
      this.rotateTo(turn.x, turn.y, turn.z + (goal - turn.z) * part(this.turnSmoothing, delta));
    }
  }

  private startPan(to: Vector, duration: number): void {
    this.target = null;
    this.pan = { from: { ...this.translation }, to, duration, elapsed: 0 };
  }

  private continuePan(pan: Pan, delta: number): void {
    pan.elapsed += delta;
    const done = pan.duration <= 0 ? 1 : Math.min(1, pan.elapsed / pan.duration);
    const { from, to } = pan;
    this.moveTo(
      from.x + (to.x - from.x) * done,
      from.y + (to.y - from.y) * done,
      from.z + (to.z - from.z) * done,
    );
    if (done === 1) this.pan = null;
  }

  /** The place on the screen plane (flat) or in the world that has this entity in the middle. */
  private placeOf(entity: Entity): Vector {
    return this.flat ? placeOnScreen(entity, this.goal) : placeInWorld(entity, this.goal);
  }

  private moveTo(x: number, y: number, z = this.translation.z): void {
    const { limit, inside } = this;
    if (!limit) {
      this.translateTo(x, y, z);
      return;
    }
    inside.x = x;
    inside.y = y;
    inside.z = 0;
    toGround(inside, limit.isometric ?? false, inside);
    inside.x = Math.min(Math.max(inside.x, limit.x), limit.x + limit.width);
    inside.y = Math.min(Math.max(inside.y, limit.y), limit.y + limit.height);
    toScreen(inside, limit.isometric ?? false, inside);
    this.translateTo(inside.x, inside.y, z);
  }
}
