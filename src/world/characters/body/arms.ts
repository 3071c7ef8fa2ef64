import type { Vector } from '../../../engine/core';
import type { Hands } from '../../../game/hands';
import { boneOf } from './bones';
import type { Rig } from './rig';

/** How quickly hands get to where they are told to be, and arms join in or fall back into the clip, a second. */
const FOLLOW = 14;
const JOIN = 6;
/** An arm is never quite stretched. */
const LONGEST = 0.998;

/** One arm of a figure that reaches for a place. */
export class Arm {
  readonly upper: number;
  readonly fore: number;
  readonly hand: number;
  /** The hand's place from the soles, as if the figure looked along yaw 0. */
  readonly at: Vector = { x: 0, y: 0, z: 0 };
  /** 0 leaves the arm to the clip. */
  share = 0;
  private wanted: Readonly<Vector> | undefined;

  constructor(
    side: 'Left' | 'Right',
    /** Where the elbow goes, seen from the shoulder: out, back and down. */
    readonly elbow: Readonly<Vector>,
  ) {
    this.upper = boneOf(`${side}Arm`);
    this.fore = boneOf(`${side}ForeArm`);
    this.hand = boneOf(`${side}Hand`);
  }

  /** Without a place the arm falls back into what the figure does. */
  reach(place: Readonly<Vector> | undefined): void {
    if (place && this.share === 0) Object.assign(this.at, place);
    this.wanted = place;
  }

  step(seconds: number, atOnce: boolean): void {
    const { at, wanted } = this;
    this.share = Math.min(1, Math.max(0, this.share + (wanted ? JOIN : -JOIN) * seconds));
    if (!wanted) return;
    const part = atOnce ? 1 : 1 - Math.exp(-FOLLOW * seconds);
    at.x += (wanted.x - at.x) * part;
    at.y += (wanted.y - at.y) * part;
    at.z += (wanted.z - at.z) * part;
  }
}

/** Arms that follow somebody's real hands, whatever the rest of the figure does. */
export class Arms {
  readonly left = new Arm('Left', { x: 0.5, y: 0.45, z: -1 });
  readonly right = new Arm('Right', { x: -0.5, y: 0.45, z: -1 });
  readonly both = [this.left, this.right] as const;

  /** Neither does anything but what the rest of the figure does. */
  get areFree(): boolean {
    return !this.left.share && !this.right.share;
  }

  reach({ left, right }: Hands): void {
    this.left.reach(left);
    this.right.reach(right);
  }

  /** Others' hands are told now and then, and glide; one's own are known in every picture. */
  step(seconds: number, atOnce = false): void {
    for (const arm of this.both) arm.step(seconds, atOnce);
  }

  /** The arm that begins with this joint, or bends at it. */
  with(joint: number): Arm | undefined {
    const arm = this.both.find(({ upper, fore }) => joint === upper || joint === fore);
    return arm?.share ? arm : undefined;
  }
}

const sleeves = new WeakMap<Rig, Int16Array>();

/** For each handle of a skin the node into which it shrinks when only the arms are to be seen; -1 for the arms' own. */
export function sleevesOf(rig: Rig): Int16Array {
  const known = sleeves.get(rig);
  if (known) return known;
  const { handles, joints, parents, nodes } = rig;
  const { left, right } = new Arms();
  const neck = Math.max(0, nodes[boneOf('Neck')]!);
  const endOf = (node: number): number => {
    if (node < 0) return neck;
    const joint = joints[node]!;
    if (joint === left.hand || joint === right.hand) return node;
    return joint === left.upper || joint === right.upper ? -1 : endOf(parents[node]!);
  };
  const made = Int16Array.from(handles, endOf);
  sleeves.set(rig, made);
  return made;
}

/**
 * The way from a shoulder to the elbow, when the hand is to come to the end of `way` and the elbow to point to `side`.
 * What is out of reach is reached for.
 */
export function wayToElbow(way: Vector, upper: number, fore: number, side: Vector): Vector {
  const far = Math.hypot(way.x, way.y, way.z) || 1e-6;
  const reach = Math.min((upper + fore) * LONGEST, Math.max(Math.abs(upper - fore) * 1.01, far));
  const ahead = (upper * upper + reach * reach - fore * fore) / (2 * upper * reach);
  const aside = Math.sqrt(Math.max(0, 1 - ahead * ahead));
  const [x, y, z] = [way.x / far, way.y / far, way.z / far];
  const along = side.x * x + side.y * y + side.z * z;
  const out = { x: side.x - along * x, y: side.y - along * y, z: side.z - along * z };
  const scale = (aside * upper) / (Math.hypot(out.x, out.y, out.z) || 1);
  return {
    x: x * ahead * upper + out.x * scale,
    y: y * ahead * upper + out.y * scale,
    z: z * ahead * upper + out.z * scale,
  };
}
