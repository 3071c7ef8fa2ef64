import type { Vector } from '../../engine/core';
import type { Seat } from './ground';

/** Moves the own user. */
export interface Legs {
  /** Walks to a point, and sits down if it is a seat. Where no way leads nothing happens. */
  move(target: Vector, seat?: Seat): void;
  /** Does something where the user stands: a dance, a gesture. "stop" ends it. */
  act(name: string): void;
}
