import type { SpaceId } from './same-space';

/** Where somebody has a thing that they carry: as its record would say it, if it stood there. */
export interface HeldPlace {
  x: number;
  y: number;
  z: number;
  rx: number;
  ry: number;
  rz: number;
  /** How large it is there; without it, as large as ever. */
  size?: number;
  space: SpaceId;
}

/** A thing in somebody's hands. Nobody else can take it meanwhile. */
export interface InHand extends HeldPlace {
  uid: string;
}
