import { LENGTHS } from '../rig/skeleton';
import { ArmPose, FootPose, Pose, Triple } from './pose';
import { wave } from './rhythm';

/** Feet that stay where they are: a little apart, toes a little outward. */
export const planted = (x = 0.095, z = 0, out = 9): FootPose => ({ ankle: [x, LENGTHS.ankle, z], out });

/** An arm at ease beside the body. */
export const atEase = (sway = 0): ArmPose => ({
  upper: [0.15 + sway * 0.01, -1, -0.05 + sway * 0.02],
  fore: [0.06, -1, 0.27 + sway * 0.03],
  hand: [18, 8, 0],
});

/** Standing: breath, weight going from foot to foot, eyes wandering. Eight seconds. */
export function idlePose(phase: number): Pose {
  const breath = wave(phase, 2);
  const shift = wave(phase, 1) + 0.25 * wave(phase, 2, 0.1);
  const look = wave(phase, 1, 0.3) * 0.7 + wave(phase, 3, 0.05) * 0.35;
  return {
    hips: [0.02 * shift, -0.0035 - 0.0025 * Math.abs(shift) + 0.0008 * breath, 0.003 * wave(phase, 1, 0.4)],
    pelvis: [0, 1.6 * shift, -2.2 * shift],
    spine: [1 - 1.1 * breath, -1.5 * shift, 2.6 * shift],
    neck: [1 + 0.4 * breath, 3 * look, 0],
    head: [1 + wave(phase, 1, 0.6) * 1.6, 5.5 * look, 1.8 * wave(phase, 1, 0.15)],
    left: { arm: { ...atEase(wave(phase, 1, 0.2)), shrug: 1 + 0.9 * breath }, foot: planted(0.1, 0.012) },
    right: { arm: { ...atEase(wave(phase, 1, 0.7)), shrug: 1 + 0.9 * breath }, foot: planted(0.1, -0.012) },
  };
}

/** Height of the seat that sitting figures fit. */
export const SEAT = 0.46;

/** Seated upright with the hands on the thighs. Six seconds. */
export function sitPose(phase: number): Pose {
  const breath = wave(phase, 2);
  const hips: Triple = [0.004 * wave(phase, 1), SEAT + 0.122 - 0.955, -0.02];
  const arm = (s: number): ArmPose => ({
    wrist: [0.125, 1.085, 0.27 + 0.004 * s * wave(phase, 1)],
    elbow: [0.75, -0.4, -0.6],
    hand: [62, 6, 0],
    shrug: 1 + 0.8 * breath,
  });
  const foot = (z: number): FootPose => ({ ankle: [0.105, LENGTHS.ankle, z], out: 6, knee: [0.1, 1, 0.4] });
  return {
    hips,
    pelvis: [-6, 0, 0],
    spine: [9 - 1.2 * breath, 1.5 * wave(phase, 1, 0.2), 1.2 * wave(phase, 1)],
    neck: [0, 3 * wave(phase, 1, 0.4), 0],
    head: [-1 + 1.5 * wave(phase, 1, 0.1), 6 * wave(phase, 1, 0.35), 1.5 * wave(phase, 1, 0.6)],
    left: { arm: arm(1), foot: foot(0.36) },
    right: { arm: arm(-1), foot: foot(0.4) },
  };
}
