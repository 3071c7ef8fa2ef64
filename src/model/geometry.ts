/**
 * Plain coordinates; a Point3 fits wherever a Point2 is asked for.
 */
export interface Point2 {
  x: number;
  y: number;
}

export interface Point3 extends Point2 {
  z: number;
}
