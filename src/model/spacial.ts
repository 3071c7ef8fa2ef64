import type { Point3 } from './geometry';

/** A stored vector. Older records hold flat positions without a height. */
export type StoredPoint = Partial<Point3>;

export class SpacialBean {
  x?: number = 0;
  y?: number = 0;
  z?: number = 0;

  /** Takes the components as they are stored: one the value lacks stays absent, so writing it back changes nothing. */
  parse(value: StoredPoint | null | undefined): void {
    const { x, y, z } = value ?? { x: 0, y: 0, z: 0 };
    this.x = x;
    this.y = y;
    this.z = z;
  }

  toDB(): StoredPoint {
    return Object.fromEntries(
      Object.entries({ x: this.x, y: this.y, z: this.z }).filter(([, component]) => component !== undefined),
    );
  }
}

/** The vector to calculate with: absent components are 0. */
export function pointOf(value: StoredPoint | null | undefined): Point3 {
  return { x: value?.x ?? 0, y: value?.y ?? 0, z: value?.z ?? 0 };
}
