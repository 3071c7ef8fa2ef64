import type { EquipmentSlot } from '../../item';
import { inRange, objectIds, oneOf, text } from '../ranges';
import type { ActionParam } from '../types';

/** Where an item ends up: position, rotation in radians, scale, and how near counts as there. */
export interface Pose {
  xEnd: number;
  yEnd: number;
  zEnd: number;
  rxEnd: number;
  ryEnd: number;
  rzEnd: number;
  sxEnd: number;
  syEnd: number;
  szEnd: number;
  distance: number;
}

export interface MovableParam {
  end: Pose;
  /** The items it can be dropped onto. */
  itens: string[];
  /** Turns only about this axis, between the two limits; absent: carried freely. */
  staticRotate?: 'X' | 'Y' | 'Z';
  minRot?: number;
  maxRot?: number;
}

export interface ClothParam extends MovableParam {
  where: EquipmentSlot;
}

export const SLOTS: readonly EquipmentSlot[] = ['head', 'chest', 'legs', 'feet'];

const POSE_FIELDS = ['xEnd', 'yEnd', 'zEnd', 'rxEnd', 'ryEnd', 'rzEnd', 'sxEnd', 'syEnd', 'szEnd'] as const;

export function readMovable({ end, itens, staticRotate, minRot, maxRot }: ActionParam): MovableParam {
  const pose = (end ?? {}) as Record<string, unknown>;
  const axis = (['X', 'Y', 'Z'] as const).find((name) => name === staticRotate);
  return {
    end: {
      ...(Object.fromEntries(POSE_FIELDS.map((field) => [field, inRange(pose[field], 0)])) as Omit<
        Pose,
        'distance'
      >),
      distance: inRange(pose.distance, 2),
    },
    itens: objectIds(itens),
    ...(axis && { staticRotate: axis }),
    ...(typeof minRot === 'number' && { minRot }),
    ...(typeof maxRot === 'number' && { maxRot }),
  };
}

export function readCloth(param: ActionParam): ClothParam {
  return { ...readMovable(param), where: oneOf(param.where, SLOTS, 'chest') };
}

export const EQUIP_LOCATIONS = ['head', 'body', 'hand', 'grip', 'foot'] as const;

export interface EquipableParam {
  /** The asset's id at the avatar service. */
  assetId?: string;
  /** How the item sits in the hand, relative to it. */
  grip: { x: number; y: number; z: number; rx: number; ry: number; rz: number; size: number };
  location: (typeof EQUIP_LOCATIONS)[number] | '';
}

export function readEquipable({ assetId, grip, location }: ActionParam): EquipableParam {
  const held = (grip ?? {}) as Record<string, unknown>;
  return {
    ...(text(assetId) && { assetId: text(assetId) }),
    grip: {
      x: inRange(held.x, 0),
      y: inRange(held.y, 0),
      z: inRange(held.z, 0),
      rx: inRange(held.rx, 0),
      ry: inRange(held.ry, 0),
      rz: inRange(held.rz, 0),
      size: inRange(held.size, 0),
    },
    location: oneOf(location, [...EQUIP_LOCATIONS, ''], ''),
  };
}
