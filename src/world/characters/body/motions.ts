import type { AnimationClip, Object3D } from 'three';
import { paceOf } from './gait';
import { hipsHeight, readMotion, type Motion } from './motion';

/** A motion that takes one somewhere. */
export interface Gait {
  readonly motion: Motion;
  /** How far one cycle leads, in heights of the hips. */
  readonly stride: number;
}

/** The clips that every figure plays, by name. */
export class Motions {
  private readonly motions = new Map<string, Motion>();
  readonly stop: Motion;
  readonly walk: Gait;
  readonly run: Gait;

  constructor({ animations, scene }: { animations: readonly AnimationClip[]; scene: Object3D }) {
    const gait = (name: string): Gait => {
      const clip = animations.find((one) => one.name === name);
      if (!clip) throw new Error(`There is no motion "${name}".`);
      const pace = paceOf(clip, scene) / hipsHeight(scene);
      return { motion: readMotion(clip, scene), stride: pace * clip.duration };
    };
    for (const clip of animations) this.motions.set(clip.name, readMotion(clip, scene));
    this.walk = gait('walk');
    this.run = gait('run');
    this.stop = gait('stop').motion;
  }

  find(name: string): Motion | undefined {
    return this.motions.get(name);
  }
}
