/*
 * Makes the walk and run poses from a phase that covers two steps. `footAt` gives the path of an
 * ankle: during the stance `standing` rolls the foot over the floor while it moves back at the
 * gait's speed, and during the swing a curve carries it from the last standing place to the first.
 * The right foot takes the same path half a cycle later, while trunk and arms follow sine waves.
 * Roll keys 1 and 2 of a gait must bound its flat part, because the clip test finds the flat
 * frames by them.
 */
import { LENGTHS } from '../rig/skeleton';
import { FootPose, Pose } from './pose';
import { through, wave } from './rhythm';

interface Gait {
  readonly duration: number;
  /** Metres a second that the feet are made for. */
  readonly speed: number;
  /** Share of the cycle that a foot stands on the ground. */
  readonly stance: number;
  /** Where the foot lands, in front of the hips. */
  readonly landing: number;
  readonly track: number;
  /** Degrees the foot is pitched through the stance: [share of stance, degrees]. */
  readonly roll: readonly (readonly [number, number])[];
  readonly lift: number;
}

const RAD = Math.PI / 180;
/**
 * Pivots measured from the ankle of a flat foot, in metres: the heel lies behind it on the floor,
 * the ball in front and slightly above the floor.
 */
const HEEL = { back: -0.052, down: LENGTHS.ankle };
const BALL = { front: 0.118, height: 0.022 };

/**
 * Eases between the two keys around `share` and holds the end values outside them. For the walk,
 * 0.66 lies halfway from 0.52 to 0.8, so the pitch is halfway from 0 to 17, or 8.5 degrees.
 */
function rollAt(gait: Gait, share: number): number {
  const { roll } = gait;
  let i = 0;
  while (i < roll.length - 2 && share > roll[i + 1]![0]) i++;
  const [a, b] = [roll[i]!, roll[i + 1]!];
  const t = Math.min(1, Math.max(0, (share - a[0]) / (b[0] - a[0])));
  return a[1] + (b[1] - a[1]) * t * t * (3 - 2 * t);
}

/** The ankle while the foot stands: it turns about the heel first and about the ball at the end. */
function standing(gait: Gait, share: number) {
  // The body stays in place and the floor moves under it, so a standing foot must go back at
  // exactly `speed` or it slides. The walk covers 1.2 * 1.08 * 0.61 = 0.79 m, from 0.305 in front
  // to 0.486 behind.
  const travelled = gait.speed * gait.duration * gait.stance * share;
  const flat = gait.landing - travelled;
  const pitch = rollAt(gait, share);
  const [c, s] = [Math.cos(pitch * RAD), Math.sin(pitch * RAD)];
  // Toes up means the heel is the pivot. At pitch 0 both branches give `flat` and the ankle's
  // height, so the change of pivot makes no jump.
  if (pitch <= 0) {
    const z = flat + HEEL.back - HEEL.back * c + HEEL.down * s;
    return { z, y: HEEL.down * c + HEEL.back * s + 0.0, pitch, toes: 0 };
  }
  // From here the foot turns about the ball. The toes bend up by the same angle as the foot
  // pitches down, which keeps them level with the floor.
  const up = LENGTHS.ankle - BALL.height;
  return {
    z: flat + BALL.front - BALL.front * c + up * s,
    y: BALL.height + up * c + BALL.front * s,
    pitch,
    toes: pitch,
  };
}

function footAt(gait: Gait, phase: number): FootPose {
  // Wraps the phase, since the right foot is asked for `phase + 0.5`, which can pass 1.
  const p = phase - Math.floor(phase);
  if (p < gait.stance) {
    const { z, y, pitch, toes } = standing(gait, p / gait.stance);
    return { ankle: [gait.track, y, z], pitch, toes, out: 5 };
  }
  const u = (p - gait.stance) / (1 - gait.stance);
  const from = standing(gait, 1);
  const to = standing(gait, 0);
  const before = standing(gait, 0.985);
  const after = standing(gait, 0.015);
  // Turns a change over 0.015 of the stance into a change over the whole swing, the unit of `u`;
  // for the walk the factor is about 42.6. With it the curve leaves and meets the floor at the
  // standing foot's own velocity.
  const scale = (1 - gait.stance) / gait.stance / 0.015;
  const curve = (key: 'z' | 'y') => {
    const [u2, u3] = [u * u, u * u * u];
    return (
      (2 * u3 - 3 * u2 + 1) * from[key] +
      (u3 - 2 * u2 + u) * (from[key] - before[key]) * scale +
      (3 * u2 - 2 * u3) * to[key] +
      (u3 - u2) * (after[key] - to[key]) * scale
    );
  };
  // Zero at both ends, so the lift does not disturb take-off or landing. The power puts the peak
  // at u = 0.42, before the middle of the swing.
  const bump = Math.sin(Math.PI * u ** 0.8) ** 2;
  // Only 0.25 to 0.75 of these keys is used. The equal outer keys make the slope zero at both ends
  // of the swing.
  const [pitch] = through(0.25 + u * 0.5, [
    [0, from.pitch],
    [0.25, from.pitch],
    [0.36, from.pitch * 0.72],
    [0.58, to.pitch * 0.35],
    [0.75, to.pitch],
    [0.9, to.pitch],
  ]);
  return {
    ankle: [gait.track - 0.008 * bump, curve('y') + gait.lift * bump, curve('z')],
    pitch: pitch!,
    toes: from.toes * Math.max(0, 1 - u * 3.2),
    out: 5,
  };
}

/**
 * A stance above 0.5 makes the two feet overlap on the floor, here for 0.11 of the cycle at each
 * change.
 */
export const WALK: Gait = {
  duration: 1.08,
  speed: 1.2,
  stance: 0.61,
  landing: 0.305,
  track: 0.068,
  roll: [
    [0, -17],
    [0.14, 0],
    [0.52, 0],
    [0.8, 17],
    [1, 50],
  ],
  lift: 0.035,
};

/**
 * A stance below 0.5 leaves both feet in the air twice a cycle, for 0.14 of it each time.
 */
export const RUN: Gait = {
  duration: 0.68,
  speed: 3.1,
  stance: 0.36,
  landing: 0.24,
  track: 0.055,
  roll: [
    [0, -4],
    [0.12, 0],
    [0.4, 0],
    [0.72, 22],
    [1, 58],
  ],
  lift: 0.17,
};

/** Direction of an arm that hangs `side` degrees off the body and swings `swing` degrees forward. */
const hang = (swing: number, side: number) =>
  [Math.sin(side * RAD), -Math.cos(swing * RAD) * Math.cos(side * RAD), Math.sin(swing * RAD)] as const;

export function walkPose(phase: number): Pose {
  // Phase 0: the left heel touches down; the right arm is in front.
  const swing = wave(phase, 1, 0.22);
  // `s` is 1 for the left arm and -1 for the right, so they swing in opposition. The elbow bends
  // further only in front of the body: 19 degrees forward gives 30.3, while behind it stays at 17.
  const arm = (s: number) => {
    const forward = -s * swing * 21 - 2;
    const bend = 17 + Math.max(0, forward) * 0.7;
    return { upper: hang(forward, 9), fore: hang(forward + bend, 1.5), hand: [14, 6, 0] as const };
  };
  // Waves that run twice a cycle repeat with each step, such as the rise of the hips; those that
  // run once change side with the leading foot.
  return {
    hips: [0.017 * wave(phase, 1, -0.06), -0.035 + 0.016 * wave(phase, 2, -0.21), 0],
    pelvis: [2, -6.5 * wave(phase, 1, 0.25), -3.4 * wave(phase, 1, 0.02)],
    spine: [2, 11 * wave(phase, 1, 0.23), 4.2 * wave(phase, 1, 0.02)],
    neck: [-2, -2.5 * wave(phase, 1, 0.23), -0.6 * wave(phase, 1, 0.02)],
    head: [-1 + 0.8 * wave(phase, 2, 0.1), -2 * wave(phase, 1, 0.23), 0],
    left: { arm: arm(1), foot: footAt(WALK, phase) },
    right: { arm: arm(-1), foot: footAt(WALK, phase + 0.5) },
  };
}

export function runPose(phase: number): Pose {
  const swing = wave(phase, 1, 0.2);
  // The forearm keeps a fixed 88 degrees ahead of the upper arm, and its negative side angle
  // brings the hand in toward the middle.
  const arm = (s: number) => {
    const forward = -s * swing * 38 - 12;
    return { upper: hang(forward, 13), fore: hang(forward + 88, -6), hand: [5, 8, 0] as const };
  };
  return {
    hips: [0.01 * wave(phase, 1, -0.05), -0.045 + 0.034 * wave(phase, 2, -0.3), 0],
    pelvis: [7, -8 * wave(phase, 1, 0.25), -3 * wave(phase, 1, 0.05)],
    spine: [6, 16 * wave(phase, 1, 0.23), 3 * wave(phase, 1, 0.05)],
    neck: [-5, -4 * wave(phase, 1, 0.23), 0],
    head: [-5, -3.5 * wave(phase, 1, 0.23), 0],
    left: { arm: arm(1), foot: footAt(RUN, phase) },
    right: { arm: arm(-1), foot: footAt(RUN, phase + 0.5) },
  };
}
