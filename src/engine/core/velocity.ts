import { Component } from './component';
import { vector } from './vector';

/** Moves its entity evenly: scene units a second. */
export class Velocity extends Component {
  static override readonly componentId = 'velocity';
  readonly speed = vector();

  /**
   * Scene units a second along each axis; all 0 stands still.
   *
   * @example
   * ball.addComponent(Velocity).set(0, 2);
   */
  set(x: number, y: number, z = 0): void {
    this.speed.x = x;
    this.speed.y = y;
    this.speed.z = z;
  }

  override update(delta: number): void {
    const { x, y, z } = this.speed;
    const seconds = delta / 1000;
    if (x || y || z) this.entity.translateBy(x * seconds, y * seconds, z * seconds);
  }
}
