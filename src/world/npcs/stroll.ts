import type { Vector } from '../../engine/core';
import type { Client } from '../client/client';
import { yawTo } from '../control/yaw';
import { timeNow } from '../../model/time-now';

/** Milliseconds from the beginning of one walk to that of the next, and metres a second. */
const EVERY = 20_000;
export const STROLLS = 1.1;

/**
 * Where a character walks to in its so-many-th walk, in parts of its radius. Every page works out the same without a
 * word from anybody.
 */
export function goalOf(name: string, walk: number): { x: number; y: number } {
  let seed = walk | 0;
  for (const letter of name) seed = Math.imul(seed ^ letter.codePointAt(0)!, 0x01000193);
  const next = () => {
    seed = Math.imul(seed ^ (seed >>> 15), 0x2c1b3c6d) + 0x3c6ef372;
    return ((seed ^ (seed >>> 13)) >>> 0) / 2 ** 32;
  };
  const [angle, far] = [next() * 2 * Math.PI, Math.sqrt(next())];
  return { x: Math.cos(angle) * far, y: Math.sin(angle) * far };
}

/** A character's walks around its place. Whoever stops it for a word is left for the next goal. */
export class Stroll {
  private walk = -1;
  private way: Vector[] = [];
  readonly at: Vector;

  constructor(
    private readonly client: Client,
    private readonly name: string,
    private readonly home: Vector,
    private readonly radius: number,
  ) {
    // Whoever comes in later finds it where the others see it.
    const now = timeNow();
    this.walk = Math.floor(now / EVERY) - 1;
    this.at = { ...(client.ground.way(home, this.goal(this.walk)).at(-1) ?? home) };
    this.step((now % EVERY) / 1000);
  }

  isFrom({ x, y, z }: Vector): boolean {
    const { home } = this;
    return home.x === x && home.y === y && home.z === z;
  }

  /** Goes on for so many seconds. Gives the way that it faces while it walks. */
  step(seconds: number): number | undefined {
    const walk = Math.floor(timeNow() / EVERY);
    if (walk !== this.walk) {
      this.walk = walk;
      this.way = this.client.ground.way(this.at, this.goal(walk));
    }
    const { at, way } = this;
    const yaw = way[0] && yawTo(at, way[0]);
    let left = STROLLS * seconds;
    for (let next = way[0]; next && left > 0; next = way[0]) {
      const far = Math.hypot(next.x - at.x, next.y - at.y);
      const part = far > left ? left / far : 1;
      at.x += (next.x - at.x) * part;
      at.y += (next.y - at.y) * part;
      at.z += (next.z - at.z) * part;
      left -= far;
      if (part === 1) way.shift();
    }
    return yaw;
  }

  private goal(walk: number): Vector {
    const { x, y } = goalOf(this.name, walk);
    const { home, radius } = this;
    return { x: home.x + x * radius, y: home.y + y * radius, z: home.z };
  }
}
