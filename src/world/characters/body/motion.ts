import type { AnimationClip, Object3D } from 'three';
import { BONES, plainName } from './bones';

/** Pictures a second that a motion is kept at. */
const RATE = 30;

/**
 * A clip ready to be played by any figure: for each picture every joint's turn, and where the hips are, in parts
 * of their height. The last picture equals the first.
 */
export interface Motion {
  readonly name: string;
  readonly duration: number;
  readonly steps: number;
  readonly turns: Float32Array;
  readonly hips: Float32Array;
}

/**
 * Reads a clip of a motion file. Only turns count, and the way of the hips: sizes are the model's own. `height`
 * is that of the file's hips at rest.
 */
export function readMotion(clip: AnimationClip, height: number, name = clip.name): Motion {
  const steps = Math.max(1, Math.round(clip.duration * RATE));
  const turns = new Float32Array((steps + 1) * BONES.length * 4);
  const hips = new Float32Array((steps + 1) * 3);
  for (let i = 3; i < turns.length; i += 4) turns[i] = 1;
  for (let i = 1; i < hips.length; i += 3) hips[i] = 1;
  for (const track of clip.tracks) {
    const [node = '', property = ''] = track.name.split('.');
    const bone = (BONES as readonly string[]).indexOf(plainName(node));
    const isTurn = property === 'quaternion';
    if (bone < 0 || (!isTurn && !(bone === 0 && property === 'position'))) continue;
    const at = track.InterpolantFactoryMethodLinear(undefined);
    for (let step = 0; step <= steps; step += 1) {
      const value = at.evaluate((step / steps) * clip.duration);
      if (isTurn) writeTurn(turns, (step * BONES.length + bone) * 4, value);
      else for (let axis = 0; axis < 3; axis += 1) hips[step * 3 + axis] = value[axis]! / height;
    }
  }
  return { name, duration: clip.duration, steps, turns, hips };
}

/** A turn has two spellings: between opposite ones of two pictures a joint would twitch. */
function writeTurn(turns: Float32Array, at: number, value: ArrayLike<number>): void {
  const before = at - BONES.length * 4;
  let same = 0;
  for (let i = 0; before >= 0 && i < 4; i += 1) same += turns[before + i]! * value[i]!;
  for (let i = 0; i < 4; i += 1) turns[at + i] = same < 0 ? -value[i]! : value[i]!;
}

export function hipsHeight(skeleton: Object3D): number {
  let height = 0;
  skeleton.traverse((node) => {
    if (plainName(node.name) === 'Hips') height ||= node.position.y;
  });
  if (!height) throw new Error('mixamorigHips not found');
  return height;
}
