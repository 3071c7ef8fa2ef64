/*
 * Poses for talking, waving, dancing and sleeping, each a pure function of the phase. Slow or
 * irregular movement comes from keys read by `through`, regular movement from `wave`, and the
 * results become wrist, elbow and ankle targets for `solve`. Every `wave` runs a whole number of
 * times per clip, which is what lets the end meet the beginning. Arm and foot values count outward
 * from the middle, so one set can serve both sides.
 */
import { LENGTHS } from '../rig/skeleton';
import { ArmPose, FootPose, Pose, Triple } from './pose';
import { Key, through, wave } from './rhythm';
import { atEase, planted } from './still';

/**
 * Takes three values starting at `from`; the cast hides the length from the compiler, so the list
 * must hold at least `from + 3`.
 */
const triple = (values: number[], from = 0) => values.slice(from, from + 3) as unknown as Triple;

/** Wrist (outward, up, forward) and hand (palm down, bend, toward the thumb) through a conversation. */
const RIGHT: readonly Key[] = [
  [0.0, 0.2, 1.08, 0.24, -35, 0, 5],
  [0.09, 0.27, 1.17, 0.33, -62, -8, 8],
  [0.17, 0.25, 1.14, 0.32, -50, 4, 0],
  [0.25, 0.31, 1.19, 0.31, -66, -10, 8],
  [0.36, 0.19, 1.07, 0.25, -25, 4, 0],
  [0.5, 0.17, 1.05, 0.24, -20, 6, 0],
  [0.58, 0.15, 1.22, 0.33, 10, 6, 12],
  [0.64, 0.15, 1.15, 0.35, 18, 10, -4],
  [0.7, 0.16, 1.21, 0.33, 10, 6, 10],
  [0.78, 0.25, 1.12, 0.32, -55, -4, 0],
  [0.9, 0.2, 1.07, 0.25, -32, 2, 4],
];
/**
 * Same columns as `RIGHT`. The curve from the last key at 0.88 runs on to the first key of the
 * next round, so no closing key at 1 is needed.
 */
const LEFT: readonly Key[] = [
  [0.0, 0.17, 1.05, 0.23, -20, 6, 0],
  [0.12, 0.18, 1.06, 0.24, -24, 6, 0],
  [0.24, 0.28, 1.16, 0.31, -60, -8, 8],
  [0.33, 0.25, 1.12, 0.31, -48, 2, 0],
  [0.45, 0.29, 1.17, 0.32, -64, -8, 6],
  [0.56, 0.18, 1.06, 0.24, -22, 6, 0],
  [0.76, 0.24, 1.13, 0.31, -54, -4, 4],
  [0.88, 0.18, 1.06, 0.24, -24, 6, 0],
];

/** Explaining something with both hands. Six seconds. */
export function talkPose(phase: number): Pose {
  // Splits the six values of a key: the first three place the wrist, the last three turn the hand.
  const hand = (keys: readonly Key[]): ArmPose => {
    const v = through(phase, keys);
    return { wrist: triple(v), hand: triple(v, 3), elbow: [0.55, -1, -0.5] };
  };
  const shift = wave(phase, 1, 0.1);
  // Four nods a round whose size swells and fades once between 0 and 1, so that they do not look
  // mechanical.
  const nod = wave(phase, 4, 0.1) * (0.5 + 0.5 * wave(phase, 1, 0.3));
  return {
    hips: [0.014 * shift, -0.004, 0],
    pelvis: [0, 2.5 * shift, -1.4 * shift],
    spine: [2 + 1.2 * wave(phase, 2, 0.2), 3 * wave(phase, 1, 0.35), 1.6 * shift],
    neck: [0, 3 * wave(phase, 1, 0.6), 0],
    head: [1 + 3.4 * nod, 5 * wave(phase, 1, 0.55) + 2 * wave(phase, 3), 3.5 * wave(phase, 2, 0.4)],
    left: { arm: hand(LEFT), foot: planted(0.1, 0.02) },
    right: { arm: hand(RIGHT), foot: planted(0.1, -0.02) },
  };
}

/** A raised right hand that waves. Two seconds. */
export function wavePose(phase: number): Pose {
  // Three swings in two seconds. The same value moves the forearm, hand and trunk, which keeps
  // them in step.
  const swing = wave(phase, 3);
  return {
    hips: [0.012, -0.004, 0],
    pelvis: [0, 0, -1.2],
    spine: [0.5 - 0.6 * wave(phase, 1), -3, 2.4 + 0.8 * swing],
    head: [-1, 2, -4 + 1.5 * wave(phase, 1, 0.2)],
    left: { arm: atEase(wave(phase, 1)), foot: planted(0.1, 0.01) },
    right: {
      arm: {
        upper: [0.86, 0.02 + 0.03 * swing, 0.38],
        fore: [0.2 + 0.34 * swing, 1, 0.22],
        hand: [92, -4, 12 * swing],
        shrug: 6,
      },
      foot: planted(0.1, -0.01),
    },
  };
}

/** Eight beats at 120 a minute: bounce, step from side to side, arms with the hips. Four seconds. */
export function dancePose(phase: number): Pose {
  // One beat lasts half a second. The quarter shift puts the top of the wave at phase 0, where the
  // hips are lowest: -0.045 - 0.016 = -0.061.
  const beat = wave(phase, 8, 0.25);
  const side = wave(phase, 2);
  // Runs 0.04 of a two-second sway ahead of `side`, so the weight moves about 0.08 s before the
  // foot lifts.
  const sway = wave(phase, 2, 0.04);
  // The second half of the phrase raises the arms.
  const high = 0.5 - 0.5 * Math.cos(Math.PI * 2 * phase);
  const step = (s: number): FootPose => {
    // Only one foot can be free at a time: the left while `side` is negative, the right while it
    // is positive, so the hips have gone toward the other one. The power makes the lift begin and
    // end without a jerk.
    const free = Math.max(0, -s * side) ** 1.5;
    return {
      ankle: [0.12 + 0.015 * free, LENGTHS.ankle + 0.05 * free, 0.045 * free],
      pitch: 22 * free,
      toes: 10 * free,
      out: 12,
    };
  };
  const arm = (s: number): ArmPose => {
    // The arms pump a quarter of a cycle apart, so they do not move as one.
    const pump = wave(phase, 4, s > 0 ? 0.1 : 0.35);
    const low: Triple = [0.27 + 0.03 * pump, 1.14 + 0.05 * pump, 0.2 + s * 0.09 * sway];
    const up: Triple = [0.3 + 0.05 * s * sway, 1.6 + 0.06 * pump, 0.16];
    // Blends each coordinate from `low` to `up`. `high` is 0 at phase 0, 1 at 0.5 and 0 again at
    // 1, so the wrists climb from about 1.14 to 1.6 and come back down within the clip.
    return {
      wrist: [0, 1, 2].map((k) => low[k]! + (up[k]! - low[k]!) * high) as unknown as Triple,
      elbow: [1, -0.6 + 0.3 * high, -0.35],
      hand: [-10 + 60 * high, 6, 8 * pump],
      shrug: 3 + 5 * high,
    };
  };
  return {
    hips: [0.042 * sway, -0.045 - 0.016 * beat, 0],
    pelvis: [2, 7 * sway, -5 * sway],
    spine: [2 + 2 * beat, -10 * sway, 8 * sway],
    neck: [1.5 * beat, 3 * sway, -1.5 * sway],
    head: [3 * beat, 3 * sway, -3 * sway],
    left: { arm: arm(1), foot: step(1) },
    right: { arm: arm(-1), foot: step(-1) },
  };
}

/** Asleep on the floor, legs crossed, the chin on the chest; now and then the head sinks. Eight seconds. */
export function sleepPose(phase: number): Pose {
  const breath = wave(phase, 2);
  // The head sinks for 0.68 of the clip, about 5.4 s, and comes most of the way back in 0.06,
  // about half a second. From 0.84 to the end it rests at 0.
  const [sink] = through(phase, [
    [0, 0],
    [0.3, 0.25],
    [0.55, 0.8],
    [0.68, 1],
    [0.74, 0.1],
    [0.84, 0],
  ]) as [number];
  const arm: ArmPose = {
    wrist: [0.075, 1.0, 0.215],
    elbow: [0.85, -0.3, -0.3],
    hand: [30, 16, 0],
    shrug: 1 + 1.2 * breath,
  };
  // A negative `x` puts each ankle across the middle, which crosses the legs. The knee has to be
  // given, because the default follows `out` and -62 would point it inward.
  const foot = (z: number, x: number, y: number): FootPose => ({
    ankle: [x, y, z],
    pitch: 52,
    out: -62,
    knee: [1.4, 0.5, 0.25],
  });
  // The hips' shift counts from their place at rest, hence the large drop of 0.827. The feet
  // differ in `z` and height so that one shin lies in front of the other.
  return {
    hips: [0, 0.128 - 0.955, -0.05],
    pelvis: [-9, 0, 0],
    spine: [24 - 1.6 * breath + 3 * sink, 0, 2 + 2.5 * sink],
    neck: [14 + 7 * sink, 0, 3],
    head: [13 + 7 * sink, 3, 5 + 4 * sink],
    left: { arm, foot: foot(0.25, -0.07, 0.075) },
    right: { arm, foot: foot(0.33, -0.06, 0.062) },
  };
}
