import type { Value } from '../engine/core/network/values';
import type { Clothes } from '../model/user';

/** A place in tiles. */
export type Place = { x: number; y: number; z?: number };

/** Blocked tiles: those of items say `width` and `height`, those painted on the room's grid `w`, `h` and a value `v`. */
export type TileArea = {
  x: number;
  y: number;
  width?: number;
  height?: number;
  w?: number;
  h?: number;
  v?: number;
};

/** A stored object or the changed part of one, passed on as it is. */
export type ObjectData = { readonly [key: string]: Value };

/** What others see of a user's state. A change carries only the fields it is about. */
export type StatusChange = {
  /** An emoji's name; "empty" clears. */
  action?: string;
  /** The state of talk: "localChat", "localConference", or "empty". */
  speech?: string;
  /** The status stays until it is cleared; others pass after a while. */
  keepit?: boolean;
  /** Where the user looks, in radians. */
  angle?: number;
  /** Where the hands of somebody with a headset are, as `hands.ts` writes it. */
  hands?: string;
  /** Where the user stands in a 3D room, as `standing.ts` writes it. */
  standing?: string;
  uid?: string;
  /** 1: whoever looks after the room is heard in all of it; −1: like everybody else again. */
  volume?: number;
  /** A seat's tile and the pose on it. */
  location?: Place;
  state?: string;
  avatar?: string;
  profile_picture?: string;
  full_name?: string;
  /** What the figure wears, by where. */
  clothes?: Clothes;
};
