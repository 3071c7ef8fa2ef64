/** The joints that motions move, parents before children. Models may have more: those stay at rest. */
export const BONES = [
  'Hips',
  'Spine',
  'Spine1',
  'Spine2',
  'Neck',
  'Head',
  'LeftShoulder',
  'LeftArm',
  'LeftForeArm',
  'LeftHand',
  'RightShoulder',
  'RightArm',
  'RightForeArm',
  'RightHand',
  'LeftUpLeg',
  'LeftLeg',
  'LeftFoot',
  'LeftToeBase',
  'RightUpLeg',
  'RightLeg',
  'RightFoot',
  'RightToeBase',
] as const;
export type BoneName = (typeof BONES)[number];

export const boneOf = (name: BoneName): number => BONES.indexOf(name);

/** From here up to the legs: what talks and waves while the legs do something else. */
export const UPPER_BODY = { from: boneOf('Spine'), to: boneOf('LeftUpLeg') } as const;

/** Motion files prefix their joints; the names behind it are everybody's. */
export const plainName = (name: string): string => name.replace('mixamorig', '').replace(/^[:_]/, '');
