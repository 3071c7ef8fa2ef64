import type { KeyFrame } from '../../../model/actions/kinds/walk-animation';
import type { ThingPose } from './pose';

type Ease = KeyFrame['ease'];

const EASES: Record<Ease, (part: number) => number> = {
  linear: (part) => part,
  easeIn: (part) => part * part,
  easeOut: (part) => part * (2 - part),
  easeInOut: (part) => part * part * (3 - 2 * part),
};

export interface Stop {
  /** Seconds after the start. */
  time: number;
  pose: ThingPose;
  /** How it gets there. */
  ease: Ease;
}

/** Where a thing is at each moment of its way. */
export class Course {
  private readonly stops: readonly Stop[];

  /** Leaves from `start`, unless the first stop says where it is at the beginning. */
  constructor(start: ThingPose, stops: readonly Stop[]) {
    const sorted = [...stops].sort((one, other) => one.time - other.time);
    this.stops = sorted[0]?.time === 0 ? sorted : [{ time: 0, pose: start, ease: 'linear' }, ...sorted];
  }

  get seconds(): number {
    return this.stops.at(-1)!.time;
  }

  /** It ends where it began, and can go on for ever. */
  get isRound(): boolean {
    const [first, last] = [this.stops[0]!.pose.place, this.stops.at(-1)!.pose.place];
    return this.stops.length > 2 && Math.hypot(first.x - last.x, first.y - last.y, first.z - last.z) < 0.05;
  }

  at(seconds: number): ThingPose {
    const { stops } = this;
    const next = stops.findIndex(({ time }) => time > seconds);
    if (next < 0) return stops.at(-1)!.pose;
    const [from, to] = [stops[Math.max(0, next - 1)]!, stops[next]!];
    const part = to.time > from.time ? (seconds - from.time) / (to.time - from.time) : 1;
    return between(from.pose, to.pose, EASES[to.ease](Math.min(1, Math.max(0, part))));
  }
}

function between(from: ThingPose, to: ThingPose, part: number): ThingPose {
  const mix = (key: keyof ThingPose) => {
    const [a, b] = [from[key], to[key]];
    return { x: a.x + (b.x - a.x) * part, y: a.y + (b.y - a.y) * part, z: a.z + (b.z - a.z) * part };
  };
  return { place: mix('place'), turn: mix('turn'), size: mix('size') };
}
