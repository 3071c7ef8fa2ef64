import type { AnimationClip, Object3D } from 'three';
import { paceOf } from './gait';
import { hipsHeight, readMotion, type Motion } from './motion';

/** A motion that takes one somewhere. */
export interface Gait {
  readonly motion: Motion;
  /** How far one cycle leads, in heights of the hips. */
  readonly stride: number;
}

/** The clips that every figure plays, by name. Each is read when somebody first does it. */
export class Motions {
  private readonly motions = new Map<string, Motion>();
  private readonly gaits = new Map<string, Gait>();
  private readonly clips: ReadonlyMap<string, AnimationClip>;
  private readonly scene: Object3D;
  private readonly height: number;
  readonly stop: Motion;

  constructor({ animations, scene }: { animations: readonly AnimationClip[]; scene: Object3D }) {
    this.clips = new Map(animations.map((clip) => [clip.name, clip]));
    this.scene = scene;
    // Later somebody may have moved the skeleton.
    this.height = hipsHeight(scene);
    for (const name of ['stop', 'walk', 'run'])
      if (!this.clips.has(name)) throw new Error(`There is no motion "${name}".`);
    this.stop = this.find('stop')!;
  }

  get walk(): Gait {
    return this.gait('walk');
  }

  get run(): Gait {
    return this.gait('run');
  }

  find(name: string): Motion | undefined {
    const clip = this.clips.get(name);
    let motion = this.motions.get(name);
    if (clip && !motion) this.motions.set(name, (motion = readMotion(clip, this.height)));
    return motion;
  }

  /** Reading the steps takes a moment: better before somebody sets off. */
  readSteps(): void {
    void [this.walk, this.run];
  }

  private gait(name: string): Gait {
    let gait = this.gaits.get(name);
    if (!gait) {
      const { clips, scene } = this;
      const clip = clips.get(name)!;
      const pace = paceOf(clip, scene) / this.height;
      this.gaits.set(name, (gait = { motion: this.find(name)!, stride: pace * clip.duration }));
    }
    return gait;
  }
}
