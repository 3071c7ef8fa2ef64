import { Matrix4, Quaternion, Vector3 } from 'three';
import { boneOf, BONES, type BoneName } from '../../../src/world/characters/body/bones';

export { boneOf as boneIndex, BONES, type BoneName };

/**
 * The one skeleton of all people, in metres for a figure of 1.74 m; other sizes are scaled as a whole, so
 * that one set of clips keeps every foot on the ground. Models are bound with the arms lowered by
 * `ARM_DROP`; each bone's own y axis runs along the bone, as motion libraries expect.
 */
export const ARM_DROP = (52 * Math.PI) / 180;

export const LENGTHS = { upperArm: 0.262, foreArm: 0.238, thigh: 0.405, shin: 0.415, ankle: 0.088 } as const;

/** Height and depth of the shoulder joint. */
export const SHOULDER = { y: 1.374, z: -0.018 } as const;

const PARENTS: Partial<Record<string, BoneName>> = {
  Spine: 'Hips',
  Spine1: 'Spine',
  Spine2: 'Spine1',
  Neck: 'Spine2',
  Head: 'Neck',
  Shoulder: 'Spine2',
  UpLeg: 'Hips',
};

export interface Bone {
  readonly name: BoneName;
  readonly index: number;
  readonly parent: number;
  /** Where the bone begins, in model space. */
  readonly head: Vector3;
  /** Its orientation in model space while the model is at rest. */
  readonly turn: Quaternion;
}

export type Skeleton = readonly Bone[];

function joints(shoulder: number): Record<string, [number, number, number]> {
  const { upperArm, foreArm, thigh, shin, ankle } = LENGTHS;
  const out = Math.cos(ARM_DROP);
  const down = Math.sin(ARM_DROP);
  const arm: [number, number, number] = [shoulder, SHOULDER.y, SHOULDER.z];
  const along = (d: number): [number, number, number] => [arm[0] + out * d, arm[1] - down * d, arm[2]];
  const hip = ankle + shin + thigh;
  return {
    Hips: [0, 0.955, 0],
    Spine: [0, 1.05, -0.004],
    Spine1: [0, 1.155, -0.008],
    Spine2: [0, 1.27, -0.014],
    Neck: [0, 1.435, -0.022],
    Head: [0, 1.515, -0.006],
    Shoulder: [0.025, 1.39, -0.014],
    Arm: arm,
    ForeArm: along(upperArm),
    Hand: along(upperArm + foreArm),
    UpLeg: [0.088, hip, 0],
    Leg: [0.088, ankle + shin, 0],
    Foot: [0.088, ankle, 0],
    ToeBase: [0.088, 0.022, 0.118],
  };
}

const basis = (x: Vector3, y: Vector3, z: Vector3) =>
  new Quaternion().setFromRotationMatrix(new Matrix4().makeBasis(x, y, z));

/** Orientation at rest: the trunk upright, arms with x back and z down, legs with y down. */
function restTurn(part: string, side: number): Quaternion {
  const v = (x: number, y: number, z: number) => new Vector3(x, y, z);
  if (/Shoulder|Arm|Hand/.test(part)) {
    const level = basis(v(0, 0, -side), v(side, 0, 0), v(0, -1, 0));
    if (part === 'Shoulder') return level;
    return new Quaternion().setFromAxisAngle(v(0, 0, -side), ARM_DROP).multiply(level);
  }
  const pitch = { UpLeg: 0, Leg: 0, Foot: 0.94, ToeBase: Math.PI / 2 }[part];
  if (pitch === undefined) return new Quaternion();
  const legs = basis(v(-1, 0, 0), v(0, -1, 0), v(0, 0, 1));
  return legs.multiply(new Quaternion().setFromAxisAngle(v(1, 0, 0), pitch));
}

/** `shoulder` is the distance of the shoulder joint from the middle. */
export function makeSkeleton(shoulder = 0.165): Skeleton {
  const places = joints(shoulder);
  return BONES.map((name, index) => {
    const side = name.startsWith('Right') ? -1 : 1;
    const part = name.replace(/^(Left|Right)/, '');
    const limbParent: Record<string, string> = {
      Arm: 'Shoulder',
      ForeArm: 'Arm',
      Hand: 'ForeArm',
      Leg: 'UpLeg',
      Foot: 'Leg',
      ToeBase: 'Foot',
    };
    const parentName =
      PARENTS[part] ?? (part in limbParent ? name.replace(part, limbParent[part]!) : undefined);
    const [x, y, z] = places[part]!;
    return {
      name,
      index,
      parent: parentName ? boneOf(parentName as BoneName) : -1,
      head: new Vector3(x * side, y, z),
      turn: restTurn(part, side),
    };
  });
}
