import { Box3, Vector3, type Object3D } from 'three';
import type { Vector } from '../../engine/core';
import { defineGrab, type GrabRun, type Grip } from '../actions/grab';

/** Metres a second on which one climbs after a tap, and for each pixel of a drag. */
const PACE = 1.3;
const A_PIXEL = 0.01;
/** How far before and behind a thing without marks one stands at its ends. */
const STEP = 0.55;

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
  const way = wayOf(object, pose.at);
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
  return {
    move: (gesture, _x, y) => {
      if (gesture.by !== 'hand') go(-y * A_PIXEL);
    },
    tap() {
      climbs = true;
      const step = far < length / 2 ? PACE : -PACE;
      const stepped = engine.on('stepped', (delta) => {
        go((step * delta) / 1000);
        if (far > 0 && far < length && hands.rail === leave) return;
        engine.off(stepped);
        if (hands.rail === leave) letGo();
      });
    },
    release: () => void (climbs || letGo()),
  };
}

function along({ bottom, top }: Way, { x, y, z }: Vector, length: number): number {
  const way = top.clone().sub(bottom).normalize();
  return Math.min(length, Math.max(0, new Vector3(x, y, z).sub(bottom).dot(way)));
}

/** As the model's marks say, or else straight up the side on which the user stands. */
export function wayOf(object: Object3D, from: Vector): Way {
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
  if (from.z > middle.z) side.negate();
  side.normalize().multiplyScalar(STEP);
  const at = (z: number) => new Vector3(middle.x, middle.y, z);
  return {
    bottom: mark('&infLimit') ?? at(box.min.z).addScaledVector(side, 0.7),
    top: mark('&supLimit') ?? at(box.max.z).addScaledVector(side, 0.7),
    below: mark('&infStop') ?? at(box.min.z).addScaledVector(side, 1.2),
    above: mark('&supStop') ?? at(box.max.z).addScaledVector(side, -1.2),
  };
}
