import { BONES, UPPER_BODY } from './bones';
import type { Motion } from './motion';

const COUNT = BONES.length;

/** Which picture of a motion comes `time` seconds into it, and how far it is to the next. */
export function momentOf({ duration, steps }: Motion, time: number): number {
  const at = ((((time / duration) % 1) + 1) % 1) * steps;
  return at < steps ? at : 0;
}

/** What the joints do at one moment, mixed from several motions. */
export class Pose {
  /** The turn of each joint, not yet of length 1. */
  readonly turns = new Float32Array(COUNT * 4);
  /** Where the hips are, in parts of their height. */
  readonly hips = new Float32Array(3);

  clear(): void {
    this.turns.fill(0);
    this.hips.fill(0);
  }

  /**
   * Adds a part of a motion, `time` seconds into it. The weights of all parts make 1; the upper body may do
   * something else than the rest.
   */
  add(motion: Motion, time: number, weight: number, upperWeight = weight): void {
    const { hips } = motion;
    const at = momentOf(motion, time);
    const step = Math.floor(at);
    const part = at - step;
    this.turn(motion.turns, step * COUNT * 4, part, weight, upperWeight);
    for (let axis = 0; axis < 3; axis += 1) {
      const before = hips[step * 3 + axis]!;
      this.hips[axis]! += weight * (before + (hips[step * 3 + 3 + axis]! - before) * part);
    }
  }

  private turn(from: Float32Array, start: number, part: number, weight: number, upperWeight: number): void {
    const { turns: out } = this;
    const { from: first, to: end } = UPPER_BODY;
    for (let joint = 0; joint < COUNT; joint += 1) {
      const share = joint >= first && joint < end ? upperWeight : weight;
      if (share <= 0) continue;
      const i = joint * 4;
      const a = start + i;
      const b = a + COUNT * 4;
      const x = from[a]! + (from[b]! - from[a]!) * part;
      const y = from[a + 1]! + (from[b + 1]! - from[a + 1]!) * part;
      const z = from[a + 2]! + (from[b + 2]! - from[a + 2]!) * part;
      const w = from[a + 3]! + (from[b + 3]! - from[a + 3]!) * part;
      // A turn has two spellings; opposite ones would cancel each other.
      const same = out[i]! * x + out[i + 1]! * y + out[i + 2]! * z + out[i + 3]! * w < 0 ? -share : share;
      out[i]! += x * same;
      out[i + 1]! += y * same;
      out[i + 2]! += z * same;
      out[i + 3]! += w * same;
    }
  }
}
