import type { Vector } from '../../../engine/core';
import type { Hands } from '../../../game/hands';
import type { Clothes } from '../../../model/user';
import { Acting } from '../body/acting';
import { Arms, sleevesOf } from '../body/arms';
import { BONES, boneOf } from '../body/bones';
import type { Motions } from '../body/motions';
import type { Pose } from '../body/pose';
import type { Samples } from '../body/samples';
import type { Stance, Standing } from '../body/standing';
import type { Avatar, Detail } from './avatar';
import { Face } from './face';
import type { Look } from './look';
import { Shadow } from './shadows';

const ANKLE = boneOf('LeftFoot') * 3 + 2;
const HEAD = boneOf('Head') * 3;
let count = 0;
/** Where a name hangs before the body is there. */
const HEAD_HEIGHT = 1.5;
/** Seconds in which somebody appears. */
const APPEARS = 0.4;
const BEFORE_ONE = { x: -0.12, y: -0.27, z: 1.14 };
/** Where the right wrist of somebody is who holds something, in metres from the soles. Who dances or sleeps lets it swing. */
const HOLDS: Readonly<Record<string, Vector>> = {
  stop: BEFORE_ONE,
  walk: BEFORE_ONE,
  run: BEFORE_ONE,
  sit: { x: -0.2, y: -0.32, z: 0.75 },
};
/** Seconds after which a hand is empty that nothing was put into anew. */
const LETS_GO = 0.5;

/** One body in the crowd. Whoever owns it moves `stance`, says how fast it goes and tells `acting` what to do. */
export class Figure {
  readonly stance: Stance = { x: 0, y: 0, z: 0, yaw: 0, gaze: 0 };
  readonly face = new Face();
  /** Metres a second over the ground. */
  speed = 0;
  hidden = false;
  opacity = 1;
  /** Seen through its own eyes: nothing is left of it but the arms, up to the wrists. */
  armsOnly = false;
  /** Over the avatar. */
  clothes: Clothes = {};
  /** How much sun falls on it, 0 to 1. */
  sun = 1;
  /** Tells figures apart where they take turns. */
  readonly number = (count += 1);
  /** It strikes a new pose in every so many pictures. */
  pace = 1;

  /** From the camera, and whether it is in the camera's view: kept by the crowd. */
  distance = Infinity;
  frustum = false;
  /** Among those who may be drawn whole. */
  animated = false;
  /** It belongs into the present picture, even if its model is still on the way. */
  isDrawn = false;
  detail: Detail = 'far';
  avatar: Avatar | undefined;
  /** The next avatar, until it can be shown. */
  dressing: Avatar | undefined;

  /** World places of all joints, as they were drawn last. */
  readonly joints = new Float32Array(BONES.length * 3);
  /** Where the head begins. */
  readonly head: Vector = { x: 0, y: 0, z: 0 };
  skin = new Float32Array(0);
  readonly shadow = new Shadow();
  /** Where it stood then. */
  private readonly struck = { x: 0, y: 0, z: 0, yaw: 0 };
  private look: Look | undefined;
  private lift = 0;
  private appeared = 0;
  /** Since something was first held, or somebody's real hands were first known. */
  private arms: Arms | undefined;
  private holding = 0;
  private holdsAt: Readonly<Vector> | undefined;

  constructor(
    private readonly motions: Motions,
    readonly acting = new Acting(motions),
  ) {}

  get solidity(): number {
    return this.opacity * Math.min(1, this.appeared / APPEARS);
  }

  /** While the model stands at rest; unknown until there is one. */
  get headHeight(): number | undefined {
    return this.look?.rig.headHeight;
  }

  /** It is there at once, without fading in. */
  appear(): void {
    this.appeared = APPEARS;
  }

  /** Nobody has seen it yet. */
  get isNew(): boolean {
    return this.look === undefined;
  }

  wears(look: Look): boolean {
    return look === this.look;
  }

  /** The arms follow somebody's hands; those that aren't known hold what is in them, or do what the rest does. */
  reach(hands: Hands | undefined): void {
    if (hands) this.arms ??= new Arms();
    const held = this.holding > 0 ? (this.holdsAt ?? HOLDS[this.acting.oldAction]) : undefined;
    this.arms?.reach({ left: hands?.left, right: hands?.right ?? held });
  }

  /** Something is in the right hand, where one carries things or at a place from the soles. Said in every step. */
  hold(at?: Readonly<Vector>): void {
    this.arms ??= new Arms();
    this.holding = LETS_GO;
    this.holdsAt = at;
  }

  step(seconds: number): void {
    this.holding -= seconds;
    this.arms?.step(seconds, this.armsOnly);
    this.acting.step(seconds, this.speed / (this.look?.rig.hipsHeight ?? 1));
    this.face.step(seconds);
    if (this.look) this.appeared += seconds;
    else this.raiseHead(this.stance.x, this.stance.y, this.stance.z + HEAD_HEIGHT);
  }

  /** Works out the skin's matrices for what it does now, or takes them from `samples` where it can. */
  strike(look: Look, pose: Pose, standing: Standing, samples?: Samples): void {
    if (look !== this.look) this.wear(look, pose, standing);
    if (!samples || !this.recall(look, samples)) {
      this.acting.mix(pose);
      standing.take(look.rig, pose, this.stance, this.lift, this.arms);
      standing.writeSkin(look.rig, this.skin, this.armsOnly ? sleevesOf(look.rig) : undefined);
      standing.writeJoints(look.rig, this.joints);
    }
    const { struck, stance } = this;
    struck.x = stance.x;
    struck.y = stance.y;
    struck.z = stance.z;
    struck.yaw = stance.yaw;
    this.raiseHead(this.joints[HEAD]!, this.joints[HEAD + 1]!, this.joints[HEAD + 2]!);
  }

  /**
   * Where a joint is, from the soles and as if the figure looked along yaw 0: whatever hangs on it keeps up with a stance
   * that has changed since the figure was drawn. Undefined before that.
   */
  jointAt(joint: number, out: Vector): Vector | undefined {
    if (this.isNew) return undefined;
    const { joints, struck } = this;
    const x = joints[joint * 3]! - struck.x;
    const y = joints[joint * 3 + 1]! - struck.y;
    const [cos, sin] = [Math.cos(struck.yaw), Math.sin(struck.yaw)];
    out.x = x * cos + y * sin;
    out.y = y * cos - x * sin;
    out.z = joints[joint * 3 + 2]! - struck.z;
    return out;
  }

  /** Whoever does nothing of their own looks as everybody does who plays that motion. */
  private recall({ rig }: Look, samples: Samples): boolean {
    const { arms, armsOnly, stance, lift, skin, joints } = this;
    const solo = armsOnly || (arms && !arms.areFree) ? undefined : this.acting.solo;
    return solo !== undefined && samples.read(rig, solo.motion, solo.time, stance, lift, skin, joints);
  }

  private raiseHead(x: number, y: number, z: number): void {
    this.head.x = x;
    this.head.y = y;
    this.head.z = z;
  }

  /** Legs of other proportions than those of the motions end above or below the floor: the hips make up for it. */
  private wear(look: Look, pose: Pose, standing: Standing): void {
    this.look = look;
    this.skin = new Float32Array(look.rig.handles.length * 12);
    pose.clear();
    pose.add(this.motions.stop, 0, 1);
    standing.take(look.rig, pose, { x: 0, y: 0, z: 0, yaw: 0, gaze: 0 }, 0);
    standing.writeJoints(look.rig, this.joints);
    this.lift = look.rig.ankleHeight - this.joints[ANKLE]!;
  }
}
