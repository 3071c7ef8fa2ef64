import type { Motion } from './motion';
import type { Motions } from './motions';
import type { Pose } from './pose';

/** Seconds from one clip to the next. */
const FADE = 0.5;
/** So much faster than its own pace does a walk look natural; beyond it turns into a run. */
const BRISK = 1.45;
/** Slower than this, in heights of the hips a second, one only shifts from foot to foot. */
const STROLL = 0.45;
/** Clips that leave the legs alone. */
const GESTURES = new Set(['talk', 'wave']);
/** What the feet do by themselves, as fast as the ground passes under them. */
const STEPS = new Set(['stop', 'walk', 'run']);

interface Playing {
  readonly motion: Motion;
  readonly name: string;
  time: number;
  /** 0 to 1, and where it goes. */
  share: number;
  wanted: 0 | 1;
}

/** So much of a pose, or less, nobody misses. */
const TRACE = 0.005;

/** One motion and nothing else, and how many seconds it has been going on. */
export interface Solo {
  motion: Motion;
  time: number;
}

const smooth = (part: number) => part * part * (3 - 2 * part);
const clamp = (value: number) => Math.min(1, Math.max(0, value));

/** What one figure plays: it stands, walks or runs as its speed asks, and on top of that does what it is told. */
export class Acting {
  /** The last clip asked for. */
  oldAction = 'stop';
  private readonly playing: Playing[] = [];
  /** Seconds into standing, and cycles into walking: walk and run keep step with each other. */
  private rest: number;
  private cycle: number;
  private pace = 0;
  private readonly only: Solo;

  constructor(private readonly motions: Motions) {
    // Nobody breathes in time with anybody else.
    this.rest = Math.random() * motions.stop.duration;
    this.cycle = Math.random();
    this.only = { motion: motions.stop, time: 0 };
  }

  /** A clip that nobody knows changes nothing. */
  play(name: string): void {
    const motion = this.motions.find(name);
    if (!motion) return;
    this.oldAction = name;
    for (const one of this.playing) if (!GESTURES.has(one.name)) one.wanted = 0;
    if (!STEPS.has(name)) this.join(name, motion);
  }

  /** Arms and head say something while the rest goes on. */
  gesture(name: string, on: boolean): void {
    const known = this.playing.find((one) => one.name === name);
    if (known) known.wanted = on ? 1 : 0;
    else if (on) this.join(name, this.motions.find(name));
  }

  /** `speed` is that over the ground, in heights of the hips a second. */
  step(seconds: number, speed: number): void {
    this.pace += (speed - this.pace) * (1 - Math.exp(-12 * seconds));
    this.rest += seconds;
    if (this.pace > 0) this.cycle += (seconds * this.pace) / this.stride;
    const { playing } = this;
    for (let i = playing.length - 1; i >= 0; i -= 1) {
      const one = playing[i]!;
      one.time += seconds;
      one.share = clamp(one.share + ((one.wanted ? 1 : -1) * seconds) / FADE);
      if (!one.wanted && one.share === 0) playing.splice(i, 1);
    }
  }

  /** The one motion that it plays, unless it mixes several. The answer holds until the next question. */
  get solo(): Readonly<Solo> | undefined {
    const { playing, motions } = this;
    const [one] = playing;
    if (playing.length > 1 || (one && (one.share < 1 || GESTURES.has(one.name)))) return undefined;
    if (one) return this.alone(one.motion, one.time);
    const going = this.going;
    if (going <= TRACE) return this.alone(motions.stop, this.rest);
    if (going < 1 - TRACE) return undefined;
    const { running } = this;
    if (running > TRACE && running < 1 - TRACE) return undefined;
    const { motion } = running > TRACE ? motions.run : motions.walk;
    return this.alone(motion, this.cycle * motion.duration);
  }

  mix(pose: Pose): void {
    pose.clear();
    const gestures = this.sharesOf(true);
    const actions = this.sharesOf(false);
    // While one clip gives way to another their shares make 1, and more when a third comes in.
    const scale = 1 / Math.max(1, actions);
    const above = 1 - Math.min(1, gestures);
    for (let i = 0; i < this.playing.length; i += 1) {
      const { motion, name, time, share } = this.playing[i]!;
      if (GESTURES.has(name)) pose.add(motion, time, 0, smooth(share) / Math.max(1, gestures));
      else pose.add(motion, time, smooth(share) * scale, smooth(share) * scale * above);
    }
    const left = 1 - actions * scale;
    if (left > 0.001) this.mixSteps(pose, left, left * above);
  }

  private sharesOf(gestures: boolean): number {
    let sum = 0;
    for (let i = 0; i < this.playing.length; i += 1) {
      const { name, share } = this.playing[i]!;
      if (GESTURES.has(name) === gestures) sum += smooth(share);
    }
    return sum;
  }

  private mixSteps(pose: Pose, below: number, above: number): void {
    const { stop } = this.motions;
    const { going } = this;
    if (going === 0) return pose.add(stop, this.rest, below, above);
    const { walk, run } = this.motions;
    const { running } = this;
    if (going < 1) pose.add(stop, this.rest, below * (1 - going), above * (1 - going));
    if (going > 0 && running < 1) {
      const share = going * (1 - running);
      pose.add(walk.motion, this.cycle * walk.motion.duration, below * share, above * share);
    }
    if (running > 0) pose.add(run.motion, this.cycle * run.motion.duration, below * running, above * running);
  }

  private alone(motion: Motion, time: number): Solo {
    this.only.motion = motion;
    this.only.time = time;
    return this.only;
  }

  /** From standing, 0, to walking or running, 1. */
  private get going(): number {
    return smooth(clamp(this.pace / STROLL));
  }

  private get running(): number {
    const { walk, run } = this.motions;
    const fastWalk = (BRISK * walk.stride) / walk.motion.duration;
    return smooth(clamp((this.pace - fastWalk) / (run.stride / run.motion.duration - fastWalk)));
  }

  private get stride(): number {
    const { walk, run } = this.motions;
    return walk.stride + (run.stride - walk.stride) * this.running;
  }

  private join(name: string, motion?: Motion): void {
    const known = this.playing.find((one) => one.name === name);
    if (known) known.wanted = 1;
    else if (motion) this.playing.push({ name, motion, time: 0, share: 0, wanted: 1 });
  }
}
