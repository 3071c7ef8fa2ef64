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
  /** It goes with the body of whoever has it. Where no bodies are seen its place counts. */
  grip?: BodyGrip;
}

/** Where on a body things are worn. */
export const BODY_PLACES = ['head', 'body', 'hand', 'grip', 'foot'] as const;
export type BodyPlace = (typeof BODY_PLACES)[number];

/** How a thing sits on a body: the way from it to its place there, its turn and its size, as the bearer sees them. */
export interface Grasp {
  x: number;
  y: number;
  z: number;
  rx: number;
  ry: number;
  rz: number;
  /** 0 for as large as ever. */
  size: number;
}

export interface BodyGrip extends Grasp {
  at: BodyPlace;
}

/** A thing in somebody's hands. Nobody else can take it meanwhile. */
export interface InHand extends HeldPlace {
  uid: string;
}
