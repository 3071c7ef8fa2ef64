/** A point, a size or three angles. */
export interface Vector {
  x: number;
  y: number;
  z: number;
}

export const vector = (x = 0, y = 0, z = 0): Vector => ({ x, y, z });

export interface Rectangle {
  x: number;
  y: number;
  width: number;
  height: number;
}
