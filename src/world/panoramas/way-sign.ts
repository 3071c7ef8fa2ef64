/*
 * Ties a hanging sign to one marker: on each step the marker's place and name height become a
 * direction from the user's eyes, which `Signs` turns into a place on the screen. Hovering the
 * sign marks the marker as pointed at.
 */
import type { Object3D } from 'three';
import type { Vector } from '../../engine/core';
import { Sign } from './signs';
import type { TransitionObject } from './transition-object';

/** A marker's name over it: to be read, touched, and reached by key. */
export class WaySign extends Sign {
  constructor(
    readonly marker: TransitionObject,
    follow: (event: MouseEvent) => void,
  ) {
    super('way', follow);
    this.element.addEventListener('pointerenter', () => (marker.isPointedAt = true));
    this.element.addEventListener('pointerleave', () => (marker.isPointedAt = false));
  }

  /**
   * The box is kept by its middle: 80 wide at x 200, it covers 160 to 240, edges included.
   */
  covers(x: number, y: number): boolean {
    const { box, element } = this;
    return !element.hidden && Math.abs(x - box.x) <= box.width / 2 && Math.abs(y - box.y) <= box.height / 2;
  }

  step(eyes: Readonly<Vector>): void {
    const { name, hidden, translation, nameHeight } = this.marker;
    const model = this.marker.model() as (Object3D & { overridePosition?: boolean }) | null;
    // Whoever moves it in place has its name along.
    const at = model?.overridePosition ? model.position : translation;
    const [x, y, z] = [at.x - eyes.x, at.y - eyes.y, at.z + nameHeight - eyes.z];
    this.element.classList.toggle('chosen', this.marker.isChosen);
    // Yaw 0 looks along negative y: a marker at x 3, y -3 lies at 45 degrees. Without a direction
    // the sign is hidden.
    this.direction =
      name && !hidden ? { yaw: Math.atan2(x, -y), pitch: Math.atan2(z, Math.hypot(x, y)) } : undefined;
    if (this.element.textContent === name) return;
    this.element.textContent = name;
    this.measure();
  }
}
