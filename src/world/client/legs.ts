import type { Vector } from '../../engine/core';
import type { Client } from './client';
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

/** Walks to a point and does something there, unless the user turns elsewhere on the way. */
export function walkAnd({ pose, walk }: Client, target: Vector, then: () => void): void {
  walk?.move(target);
  const forget = () => heard.forEach((listener) => pose.off(listener));
  const heard = [
    pose.once('setsOut', forget),
    pose.once('jumped', forget),
    pose.once('stopped', () => {
      forget();
      then();
    }),
  ];
}
