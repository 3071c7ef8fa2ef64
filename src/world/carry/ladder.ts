import { Box3, Vector3, type Object3D } from 'three';
import type { Vector } from '../../engine/core';
import { defineGrab, type GrabRun, type Grip } from '../actions/grab';
import { pulledAlong } from './pull';

/** Metres a second on which one climbs after a tap, and for each pixel of a drag. */
const PACE = 1.3;
const A_PIXEL = 0.01;
/** How far before and behind a thing without marks one stands at its ends. */
const STEP = 0.55;
/** A hand that has pulled less than this, in metres, has only tapped. */
const STILL = 0.05;

interface Way {
  bottom: Vector3;
  top: Vector3;
  /** Where one stands after letting go beyond an end. */
  below: Vector3;
  above: Vector3;
}

defineGrab('static', (_param, run) => climb(run));

/** The user goes along a ladder, rope or rail. Let go on the way, they stay on it until they grab it again. */
function climb({ client, target: thing }: GrabRun): Grip | undefined {
  const { walk, pose, engine, hands, ground } = client;
  const object = thing.model() as Object3D | null;
  if (!object || !walk?.guide) return undefined;
  const wasOn = hands.rail !== undefined;
  const way = wayOf(object, pose.at, wasOn);
  const length = way.bottom.distanceTo(way.top);
  let far = along(way, pose.at, length);
  hands.rail?.();
  const endGuide = walk.guide();
  const gone = engine.on('stepped', () => thing.destroyed && leave());
  const place = () => {
    const { x, y, z } = way.bottom.clone().lerp(way.top, far / length);
    Object.assign(pose.at, { x, y, z });
  };
  const leave = (stop?: Vector3) => {
    engine.off(gone);
    hands.rail = undefined;
    endGuide();
    if (stop) pose.jump(stop.x, stop.y, ground.under(stop.x, stop.y, stop.z)?.z ?? stop.z);
    else pose.clip = 'stop';
  };
  hands.rail = leave;
  /** The other hand may have taken over. */
  const isOn = () => hands.rail === leave;
  place();
  const go = (by: number) => {
    far = Math.min(length, Math.max(0, far + by));
    pose.clip = 'walk';
    place();
  };
  const letGo = () => {
    pose.clip = 'stop';
    if (far >= length) leave(way.above);
    else if (far <= 0) leave(way.below);
  };
  let climbs = false;
  const tap = () => {
    climbs = true;
    const step = far < length / 2 ? PACE : -PACE;
    const stepped = engine.on('stepped', (delta) => {
      if (isOn()) go((step * delta) / 1000);
      if (far > 0 && far < length && isOn()) return;
      engine.off(stepped);
      if (isOn()) letGo();
    });
  };
  const grabbedAt = far;
  const upwards = way.top.clone().sub(way.bottom).normalize();
  return {
    move({ pull }, _x, y) {
      // A hand stays where it took hold: whoever pulls it down comes up by as much.
      if (isOn()) go(pull ? -pulledAlong(pull, upwards) : -y * A_PIXEL);
    },
    tap,
    release({ by }) {
      if (climbs || !isOn()) return;
      const hasArrived = wasOn && (far <= 0 || far >= length);
      if (by === 'hand' && !hasArrived && Math.abs(far - grabbedAt) < STILL) tap();
      else letGo();
    },
  };
}

function along({ bottom, top }: Way, { x, y, z }: Vector, length: number): number {
  const way = top.clone().sub(bottom).normalize();
  return Math.min(length, Math.max(0, new Vector3(x, y, z).sub(bottom).dot(way)));
}

/** As the model's marks say, or else straight up the side on which the user stands. */
export function wayOf(object: Object3D, from: Vector, isOnIt = false): Way {
  object.updateWorldMatrix(true, true);
  const mark = (name: string) => {
    const node = object.children.findLast((child) => child.name.indexOf(name) > 0);
    return node?.getWorldPosition(new Vector3());
  };
  const box = new Box3().setFromObject(object);
  const middle = box.getCenter(new Vector3());
  const side = new Vector3(from.x - middle.x, from.y - middle.y, 0);
  // Along the narrow way through it.
  const size = box.getSize(new Vector3());
  if (size.x > size.y) side.x = 0;
  else side.y = 0;
  // Who stands above comes from its back.
  if (from.z > middle.z && !isOnIt) side.negate();
  side.normalize().multiplyScalar(STEP);
  const at = (z: number) => new Vector3(middle.x, middle.y, z);
  return {
    bottom: mark('&infLimit') ?? at(box.min.z).addScaledVector(side, 0.7),
    top: mark('&supLimit') ?? at(box.max.z).addScaledVector(side, 0.7),
    below: mark('&infStop') ?? at(box.min.z).addScaledVector(side, 1.2),
    above: mark('&supStop') ?? at(box.max.z).addScaledVector(side, -1.2),
  };
}
