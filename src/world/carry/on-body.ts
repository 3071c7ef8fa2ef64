import type { Vector } from '../../engine/core';
import { followEntity } from '../../engine/render/follow';
import type { BodyGrip, BodyPlace } from '../../model/in-hand';
import { boneOf } from '../characters/body/bones';
import type { Figure } from '../characters/crowd/figure';
import type { Client } from '../client/client';
import type { ItemEntity } from '../items/item-entity';
import { heldAt } from './grasp';

/** Somebody who has something on them: their soles, and the way they look. */
export interface Bearer {
  readonly at: Readonly<Vector>;
  readonly yaw: number;
  readonly sits: boolean;
  readonly figure?: Figure;
  /** Where the right hand really is, in the world, if that is known. */
  readonly grip?: Readonly<Vector>;
  /** So for the eyes: people are taller or shorter than their figures, and no hat may hang before their face. */
  readonly eyes?: Readonly<Vector>;
}

/** A joint that the place goes with, the way from there (ahead and up), and where it is on bodies nobody has drawn. */
interface Spot {
  joint?: number;
  ahead: number;
  up: number;
  usual: Vector;
}

const HAND: Spot = {
  joint: boneOf('RightHand'),
  ahead: 0.03,
  up: -0.08,
  usual: { x: -0.26, y: -0.42, z: 1.05 },
};
const SPOTS: Record<BodyPlace, Spot> = {
  hand: HAND,
  grip: HAND,
  head: { joint: boneOf('Head'), ahead: 0.02, up: 0.17, usual: { x: 0, y: -0.02, z: 1.69 } },
  body: { joint: boneOf('Spine2'), ahead: 0.14, up: 0, usual: { x: 0, y: -0.14, z: 1.1 } },
  foot: { ahead: 0, up: 0, usual: { x: 0, y: -0.05, z: 0.02 } },
};
/** Whoever sits is so much lower, in metres. */
const SEATED = 0.4;
/** Metres above the eyes. */
const CROWN = 0.13;

export function ownBody({ pose, people, headset }: Client): Bearer {
  const { figure } = people.self ?? {};
  return {
    at: pose.at,
    yaw: pose.yaw,
    sits: pose.clip === 'sit',
    figure,
    grip: headset?.grip,
    eyes: headset?.eyes,
  };
}

/** Where something is that is worn there. */
export function spotOn({ at, yaw, sits, figure, grip, eyes }: Bearer, place: BodyPlace, out: Vector): Vector {
  if (grip && SPOTS[place] === HAND) return Object.assign(out, grip);
  if (eyes && place === 'head') return Object.assign(out, eyes, { z: eyes.z + CROWN });
  const { joint, ahead, up, usual } = SPOTS[place];
  const drawn = joint === undefined ? undefined : figure?.jointAt(joint, out);
  if (drawn) {
    out.y -= ahead;
    out.z += up;
  } else {
    Object.assign(out, usual);
    if (sits && place !== 'foot') out.z -= SEATED;
  }
  const { x, y } = out;
  const [cos, sin] = [Math.cos(yaw), Math.sin(yaw)];
  out.x = at.x + x * cos - y * sin;
  out.y = at.y + x * sin + y * cos;
  out.z += at.z;
  return out;
}

const spot = { x: 0, y: 0, z: 0 };

/** Puts a thing where somebody wears it, in the picture as well if that is about to be drawn. */
export function putOn(thing: ItemEntity, bearer: Bearer, grip: BodyGrip, isDrawing = false): void {
  if (SPOTS[grip.at] === HAND) bearer.figure?.hold();
  thing.placeAt({ ...thing.placeNow, ...heldAt(spotOn(bearer, grip.at, spot), bearer.yaw, grip) });
  if (isDrawing) followEntity(thing, false);
}
