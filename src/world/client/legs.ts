import type { Vector } from '../../engine/core';
import type { Seat } from './ground';
import type { End } from './part';

/** Moves the own user. */
export interface Legs {
  /** Walks to a point, and sits down if it is a seat. Where no way leads nothing happens. */
  move(target: Vector, seat?: Seat): void;
  /** Does something where the user stands: a dance, a gesture. "stop" ends it. */
  act(name: string): void;
  /**
   * Something else moves the user, until the end that this returns: keys and clicks lead nowhere meanwhile. Not on tiles.
   */
  guide?(): End;
}
