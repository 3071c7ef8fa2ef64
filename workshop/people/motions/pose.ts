import { Euler, Quaternion, Vector3 } from 'three';
import { ARM_DROP, BoneName, LENGTHS, Skeleton } from '../rig/skeleton';

export type Triple = readonly [number, number, number];

/** Degrees: nod forward, turn to the left, tilt to the left shoulder. */
export type Bend = Triple;

export interface ArmPose {
  /** Directions of upper arm and forearm for the left side: outward, up, forward. */
  readonly upper?: Triple;
  readonly fore?: Triple;
  /** Or where the wrist goes: outward from the middle, up from the floor, forward, moving with the chest. */
  readonly wrist?: Triple;
  /** Which way the elbow points when `wrist` is given. */
  readonly elbow?: Triple;
  /** Degrees: turn of the palm downward, then bend of the wrist toward the palm, then toward the thumb. */
  readonly hand?: Triple;
  /** Degrees the shoulder is lifted. */
  readonly shrug?: number;
}

export interface FootPose {
  /** Place of the ankle: outward, up, forward. */
  readonly ankle: Triple;
  /** Degrees: toes down, toes outward. */
  readonly pitch?: number;
  readonly out?: number;
  /** Degrees the toes are bent up against the foot. */
  readonly toes?: number;
  /** Where the knee points: outward, up, forward. */
  readonly knee?: Triple;
}

export interface Pose {
  /** Shift of the hips from their place at rest. */
  readonly hips?: Triple;
  readonly pelvis?: Bend;
  /** Bend of the whole trunk above the pelvis. */
  readonly spine?: Bend;
  readonly neck?: Bend;
  readonly head?: Bend;
  readonly left: { arm: ArmPose; foot: FootPose };
  readonly right: { arm: ArmPose; foot: FootPose };
}

export type Turns = Map<BoneName, Quaternion>;

export interface Frame {
  /** Local rotation of every bone. */
  readonly turns: Turns;
  readonly hips: Vector3;
  /** How far a limb was too short for its target, in metres. */
  readonly missed: number;
}

const RAD = Math.PI / 180;
const turnOf = ([nod, turn, tilt]: Bend, share = 1) =>
  new Quaternion().setFromEuler(new Euler(nod * RAD * share, turn * RAD * share, -tilt * RAD * share, 'YXZ'));

/** The rotation that takes one pair of directions (the second across the first) to another. */
function align(fromDir: Vector3, fromAxis: Vector3, toDir: Vector3, toAxis: Vector3): Quaternion {
  const frame = (dir: Vector3, axis: Vector3) => {
    const x = dir.clone().normalize();
    const y = axis.clone().addScaledVector(x, -axis.dot(x)).normalize();
    return { x, y, z: x.clone().cross(y) };
  };
  const a = frame(fromDir, fromAxis);
  const b = frame(toDir, toAxis);
  const first = new Quaternion().setFromUnitVectors(a.x, b.x);
  const y = a.y.clone().applyQuaternion(first);
  const angle = Math.atan2(y.clone().cross(b.y).dot(b.x), y.dot(b.y));
  return new Quaternion().setFromAxisAngle(b.x, angle).multiply(first);
}

/** The joint between two bones of a limb that reaches from `from` toward `to`, bending toward `pole`. */
function middle(from: Vector3, to: Vector3, pole: Vector3, a: number, b: number) {
  const line = to.clone().sub(from);
  const wanted = line.length();
  const reach = Math.min(wanted, (a + b) * 0.9995);
  line.normalize();
  const along = (a * a - b * b + reach * reach) / (2 * reach);
  const aside = Math.sqrt(Math.max(0, a * a - along * along));
  const bend = pole.clone().addScaledVector(line, -pole.dot(line)).normalize();
  const joint = from.clone().addScaledVector(line, along).addScaledVector(bend, aside);
  const end = from.clone().addScaledVector(line, reach);
  return { joint, end, bend, missed: wanted - reach };
}

class Solver {
  private readonly global = new Map<BoneName, Quaternion>();
  private readonly places = new Map<BoneName, Vector3>();
  missed = 0;

  constructor(
    private readonly skeleton: Skeleton,
    private readonly hips: Vector3,
  ) {}

  private bone(name: BoneName) {
    return this.skeleton.find((b) => b.name === name)!;
  }

  /** Sets how far a bone is turned from rest, in model space, and finds where it begins. */
  set(name: BoneName, turn: Quaternion) {
    const bone = this.bone(name);
    this.global.set(name, turn);
    const parent = this.skeleton[bone.parent];
    if (!parent) this.places.set(name, this.hips.clone());
    else {
      const offset = bone.head.clone().sub(parent.head).applyQuaternion(this.global.get(parent.name)!);
      this.places.set(name, offset.add(this.places.get(parent.name)!));
    }
  }

  /** The same, relative to the bone's parent. */
  add(name: BoneName, turn: Quaternion) {
    const parent = this.skeleton[this.bone(name).parent]!;
    this.set(name, this.global.get(parent.name)!.clone().multiply(turn));
  }

  arm(side: 'Left' | 'Right', pose: ArmPose) {
    const s = side === 'Left' ? 1 : -1;
    const vector = ([x, y, z]: Triple) => new Vector3(x * s, y, z);
    const chest = this.global.get('Spine2')!;
    this.add(
      `${side}Shoulder`,
      new Quaternion().setFromAxisAngle(new Vector3(0, 0, s), (pose.shrug ?? 0) * RAD),
    );
    this.add(`${side}Arm`, new Quaternion());
    const start = this.places.get(`${side}Arm`)!;
    let upper = vector(pose.upper ?? [0.1, -1, 0]);
    let fore = vector(pose.fore ?? [0.05, -1, 0.25]);
    if (pose.wrist) {
      const chestPlace = this.places.get('Spine2')!;
      const target = vector(pose.wrist).sub(this.bone('Spine2').head).applyQuaternion(chest).add(chestPlace);
      const pole = vector(pose.elbow ?? [0.5, -1, -0.6]).applyQuaternion(chest);
      const found = middle(start, target, pole, LENGTHS.upperArm, LENGTHS.foreArm);
      upper = found.joint.clone().sub(start);
      fore = found.end.clone().sub(found.joint);
      this.missed = Math.max(this.missed, found.missed);
    }
    const restDir = new Vector3(s * Math.cos(ARM_DROP), -Math.sin(ARM_DROP), 0);
    const restAxis = restDir.clone().cross(new Vector3(0, 0, 1));
    const axis = upper.clone().normalize().cross(fore.clone().normalize());
    if (axis.length() < 0.02) axis.copy(upper).cross(new Vector3(0, 0, 1).applyQuaternion(chest));
    this.set(`${side}Arm`, align(restDir, restAxis, upper, axis));
    const elbow = align(restDir, restAxis, fore, axis);
    const [palm, flex, thumb] = pose.hand ?? [0, 0, 0];
    const along = fore.clone().normalize();
    const twist = (share: number) =>
      new Quaternion().setFromAxisAngle(along, s * palm * RAD * share).multiply(elbow);
    this.set(`${side}ForeArm`, twist(0.5));
    const inHand = new Quaternion()
      .setFromAxisAngle(new Vector3(0, 0, 1), -s * flex * RAD)
      .multiply(new Quaternion().setFromAxisAngle(restAxis, thumb * RAD));
    this.set(`${side}Hand`, twist(1).multiply(inHand));
  }

  leg(side: 'Left' | 'Right', foot: FootPose) {
    const s = side === 'Left' ? 1 : -1;
    const { thigh, shin } = LENGTHS;
    this.add(`${side}UpLeg`, new Quaternion());
    const start = this.places.get(`${side}UpLeg`)!;
    const [x, y, z] = foot.ankle;
    const out = (foot.out ?? 0) * RAD * s;
    const [kx, ky, kz] = foot.knee ?? [Math.sin((foot.out ?? 0) * RAD * 0.7) + 0.02, 0, 1];
    const found = middle(start, new Vector3(x * s, y, z), new Vector3(kx * s, ky, kz), thigh, shin);
    this.missed = Math.max(this.missed, found.missed);
    const upper = found.joint.clone().sub(start);
    const lower = found.end.clone().sub(found.joint);
    const rest = new Vector3(0, -1, 0);
    const restAxis = new Vector3(-1, 0, 0);
    const axis = found.end.clone().sub(start).cross(found.bend);
    this.set(`${side}UpLeg`, align(rest, restAxis, upper, axis));
    this.set(`${side}Leg`, align(rest, restAxis, lower, axis));
    const turn = new Quaternion().setFromEuler(new Euler((foot.pitch ?? 0) * RAD, out, 0, 'YXZ'));
    this.set(`${side}Foot`, turn);
    this.add(
      `${side}ToeBase`,
      new Quaternion().setFromAxisAngle(new Vector3(1, 0, 0), -(foot.toes ?? 0) * RAD),
    );
  }

  frame(): Frame {
    const turns: Turns = new Map();
    for (const bone of this.skeleton) {
      const own = this.global.get(bone.name)!.clone().multiply(bone.turn);
      const parent = this.skeleton[bone.parent];
      if (parent) own.premultiply(this.global.get(parent.name)!.clone().multiply(parent.turn).invert());
      turns.set(bone.name, own.normalize());
    }
    return { turns, hips: this.hips, missed: this.missed };
  }
}

export function solve(skeleton: Skeleton, pose: Pose): Frame {
  const hips = skeleton[0]!.head.clone().add(new Vector3(...(pose.hips ?? [0, 0, 0])));
  const solver = new Solver(skeleton, hips);
  solver.set('Hips', turnOf(pose.pelvis ?? [0, 0, 0]));
  const spine = pose.spine ?? [0, 0, 0];
  solver.add('Spine', turnOf(spine, 0.3));
  solver.add('Spine1', turnOf(spine, 0.35));
  solver.add('Spine2', turnOf(spine, 0.35));
  solver.add('Neck', turnOf(pose.neck ?? [0, 0, 0]));
  solver.add('Head', turnOf(pose.head ?? [0, 0, 0]));
  solver.arm('Left', pose.left.arm);
  solver.arm('Right', pose.right.arm);
  solver.leg('Left', pose.left.foot);
  solver.leg('Right', pose.right.foot);
  return solver.frame();
}
