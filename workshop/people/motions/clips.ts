/*
 * Lists the figure's motions and turns them into key frames. A clip's `pose` gives targets for a
 * phase from 0 to 1; `sampleClip` calls it at even steps and lets `solve` turn each pose into bone
 * rotations.
 */
import { makeSkeleton } from '../rig/skeleton';
import { RUN, runPose, WALK, walkPose } from './gait';
import { Frame, Pose, solve } from './pose';
import { dancePose, sleepPose, talkPose, wavePose } from './lively';
import { idlePose, sitPose } from './still';

export interface Clip {
  readonly name: string;
  readonly duration: number;
  /** Pictures a second: quick motions need more. */
  readonly rate: number;
  readonly pose: (phase: number) => Pose;
}

export const clips: readonly Clip[] = [
  { name: 'stop', duration: 8, rate: 8, pose: idlePose },
  { name: 'walk', duration: WALK.duration, rate: 30, pose: walkPose },
  { name: 'run', duration: RUN.duration, rate: 36, pose: runPose },
  { name: 'sit', duration: 6, rate: 8, pose: sitPose },
  { name: 'talk', duration: 6, rate: 15, pose: talkPose },
  { name: 'dance', duration: 4, rate: 24, pose: dancePose },
  { name: 'sleep', duration: 8, rate: 8, pose: sleepPose },
  { name: 'wave', duration: 2, rate: 24, pose: wavePose },
];

export interface Sampled {
  readonly name: string;
  readonly times: readonly number[];
  readonly frames: readonly Frame[];
}

/** The clip as key frames; the last one equals the first. */
export function sampleClip(clip: Clip): Sampled {
  const skeleton = makeSkeleton();
  // Rounded to whole steps, so the spacing can differ slightly from `rate`: the walk's 1.08 * 30 =
  // 32.4 becomes 32 steps of 0.03375 s. It must not round to 0, or the phases become NaN.
  const steps = Math.round(clip.duration * clip.rate);
  // One more phase than steps, to include both ends. Phase 1 is then posed as 0, so the closing
  // frame carries no rounding error from the sines.
  const phases = Array.from({ length: steps + 1 }, (_, i) => i / steps);
  return {
    name: clip.name,
    times: phases.map((p) => p * clip.duration),
    frames: phases.map((p) => solve(skeleton, clip.pose(p === 1 ? 0 : p))),
  };
}
