import { ramp } from '../solid/field';
import { ARM_DROP, boneIndex, LENGTHS, SHOULDER } from './skeleton';

/** Which bones may move a piece: a sleeve never follows a leg. */
export type Region = 'head' | 'hair' | 'body' | 'skirt' | 'hand' | 'foot';

export interface Influences {
  joints: [number, number, number, number];
  weights: [number, number, number, number];
}

/** Heights at which the trunk bends, with half the width of each bend. */
const TRUNK = [
  { y: 1.035, soft: 0.06 },
  { y: 1.155, soft: 0.06 },
  { y: 1.27, soft: 0.06 },
  { y: 1.445, soft: 0.035 },
] as const;

type Add = (bone: number, weight: number) => void;

const TRUNK_BONES = (['Hips', 'Spine', 'Spine1', 'Spine2', 'Neck', 'Head'] as const).map(boneIndex);

function trunk(add: Add, share: number, y: number, z: number) {
  let rest = share;
  TRUNK.forEach((bend, i) => {
    const above = ramp(bend.y - bend.soft, bend.y + bend.soft, y);
    add(TRUNK_BONES[i]!, rest * (1 - above));
    rest *= above;
  });
  // The bend between neck and head runs from below the chin up to the nape.
  const head = ramp(-0.022, 0.022, y - 1.5 + z * 0.35);
  add(TRUNK_BONES[4]!, rest * (1 - head));
  add(TRUNK_BONES[5]!, rest * head);
}

/** How far a point belongs to the arm, and how far along it lies. */
function armShare(x: number, y: number, z: number, shoulder: number) {
  const px = x - shoulder;
  const py = y - SHOULDER.y;
  const pz = z - SHOULDER.z;
  const along = px * Math.cos(ARM_DROP) - py * Math.sin(ARM_DROP);
  const across = Math.hypot(px * Math.sin(ARM_DROP) + py * Math.cos(ARM_DROP), pz);
  // In the armpit the side of the chest is as near as the arm: the closer surface decides.
  const toChest = x - (shoulder - 0.008);
  const toArm = across - 0.048;
  const chest = ramp(-0.03, 0.032, toChest - toArm);
  return { along, share: ramp(-0.05, 0.075, along) * chest };
}

function arm(add: Add, share: number, along: number, side: 'Left' | 'Right') {
  const { upperArm, foreArm } = LENGTHS;
  const fore = ramp(upperArm - 0.045, upperArm + 0.045, along);
  const hand = ramp(upperArm + foreArm - 0.022, upperArm + foreArm + 0.016, along);
  add(boneIndex(`${side}Arm`), share * (1 - fore));
  add(boneIndex(`${side}ForeArm`), share * fore * (1 - hand));
  add(boneIndex(`${side}Hand`), share * fore * hand);
}

function leg(add: Add, share: number, y: number, z: number, side: 'Left' | 'Right') {
  const { ankle, shin } = LENGTHS;
  const knee = ankle + shin;
  const below = ramp(knee + 0.055, knee - 0.055, y);
  const foot = ramp(ankle + 0.035, ankle - 0.012, y - Math.max(0, z - 0.03) * 0.5);
  const toes = ramp(0.095, 0.135, z);
  add(boneIndex(`${side}UpLeg`), share * (1 - below));
  add(boneIndex(`${side}Leg`), share * below * (1 - foot));
  add(boneIndex(`${side}Foot`), share * below * foot * (1 - toes));
  add(boneIndex(`${side}ToeBase`), share * below * foot * toes);
}

function strongest(all: Map<number, number>): Influences {
  const best = [...all].sort((a, b) => b[1] - a[1] || a[0] - b[0]).slice(0, 4);
  const total = best.reduce((sum, [, w]) => sum + w, 0);
  const joints = [0, 1, 2, 3].map((i) => (best[i]?.[1] ? best[i][0] : 0));
  const weights = [0, 1, 2, 3].map((i) => (best[i]?.[1] ?? 0) / total);
  return { joints, weights } as Influences;
}

/** Weights are a function of place alone, so skin and cloth over it always move together. */
export function influences(region: Region, x: number, y: number, z: number, shoulder: number): Influences {
  const all = new Map<number, number>();
  const add: Add = (bone, weight) => {
    if (weight > 0.004) all.set(bone, (all.get(bone) ?? 0) + weight);
  };
  const side = x >= 0 ? 'Left' : 'Right';
  const out = Math.abs(x);
  if (region === 'head') add(boneIndex('Head'), 1);
  else if (region === 'hair') {
    // Long hair follows the head above and lies on the back below.
    const head = ramp(1.36, 1.53, y);
    add(boneIndex('Head'), head);
    add(boneIndex('Spine2'), 1 - head);
  } else if (region === 'hand') arm(add, 1, armShare(out, y, z, shoulder).along, side);
  else if (region === 'foot') leg(add, 1, y, z, side);
  else {
    const { along, share } = armShare(out, y, z, shoulder);
    arm(add, share, along, side);
    const trunkShare = 1 - share;
    // The crease of the hip runs up and outward; behind, the seat stretches over a wider band.
    const crease = 0.885 + out * 0.28;
    const soft = z < 0 ? 0.085 : 0.06;
    const legs = trunkShare * ramp(crease + soft, crease - soft, y);
    const middle = region === 'skirt' ? 0.11 : 0.02;
    const left = ramp(-middle, middle, x);
    leg(add, legs * left, y, z, 'Left');
    leg(add, legs * (1 - left), y, z, 'Right');
    const collar = ramp(0.04, 0.15, out) * ramp(1.27, 1.38, y) * 0.55;
    add(boneIndex(`${side}Shoulder`), (trunkShare - legs) * collar);
    trunk(add, (trunkShare - legs) * (1 - collar), y, z);
  }
  return strongest(all);
}
