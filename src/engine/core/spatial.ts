import { Emitter, type EventMap } from './emitter';
import { vector, type Vector } from './vector';

/** Something with a place, a rotation and a size, all relative to what it stands on. */
export abstract class Spatial<E extends EventMap<E>> extends Emitter<E> {
  /** Read these freely; write them through `translateTo`, `rotateTo` and `scaleTo`, which tell the renderer. */
  readonly translation: Readonly<Vector> = vector();
  readonly rotation: Readonly<Vector> = vector();
  readonly scale: Readonly<Vector> = vector(1, 1, 1);

  /** The transform is another one now. */
  abstract touch(): void;

  /** To a place on the parent, in scene units. Without `z` the height stays. */
  translateTo(x: number, y: number, z = this.translation.z): this {
    return this.put(this.translation, x, y, z);
  }

  translateBy(x: number, y: number, z = 0): this {
    const { translation: at } = this;
    return this.put(at, at.x + x, at.y + y, at.z + z);
  }

  /** To these angles round the three axes, in radians. */
  rotateTo(x: number, y: number, z: number): this {
    return this.put(this.rotation, x, y, z);
  }

  rotateBy(x: number, y: number, z: number): this {
    const { rotation: at } = this;
    return this.put(at, at.x + x, at.y + y, at.z + z);
  }

  /** To so many times its own size; 1 is as it was made. */
  scaleTo(x: number, y: number, z: number): this {
    return this.put(this.scale, x, y, z);
  }

  scaleBy(x: number, y: number, z: number): this {
    const { scale: at } = this;
    return this.put(at, at.x * x, at.y * y, at.z * z);
  }

  private put(target: Readonly<Vector>, x: number, y: number, z: number): this {
    if (target.x === x && target.y === y && target.z === z) return this;
    const vector = target as Vector;
    vector.x = x;
    vector.y = y;
    vector.z = z;
    this.touch();
    return this;
  }
}
