import type { Vector } from '../../../engine/core';
import { wayToElbow, type Arm, type Arms } from './arms';
import { BONES, boneOf } from './bones';
import type { Pose } from './pose';
import { MOST_NODES, type Rig } from './rig';

const NECK = boneOf('Neck');
const HEAD = boneOf('Head');

/** Where somebody stands in the world: soles on the floor. */
export interface Stance {
  x: number;
  y: number;
  z: number;
  yaw: number;
  /** Turn of the head to the side, in radians. */
  gaze: number;
  /** How far the whole body tips forwards over its soles, in radians. */
  lean?: number;
}

/**
 * A skeleton put into the world in a pose. One serves all figures in turn. Entry 0 is the ground that the figure
 * stands on, so that every node has a parent.
 */
export class Standing {
  private readonly places = new Float32Array((MOST_NODES + 1) * 3);
  private readonly turns = new Float32Array((MOST_NODES + 1) * 4);

  /**
   * `lift` raises the hips of a model whose legs would not reach the floor as those of the motions do. `arms` reach for
   * their places, where the model has whole ones.
   */
  take(rig: Rig, pose: Pose, stance: Stance, lift: number, arms?: Arms): void {
    this.ground(stance);
    const { hipsHeight, joints, parents, places } = rig;
    for (let node = 0; node < parents.length; node += 1) {
      const joint = joints[node]!;
      const parent = parents[node]! + 1;
      if (joint === 0) {
        const { hips } = pose;
        this.place(
          node + 1,
          parent,
          hips[0]! * hipsHeight,
          hips[1]! * hipsHeight + lift,
          hips[2]! * hipsHeight,
        );
      } else this.place(node + 1, parent, places[node * 3]!, places[node * 3 + 1]!, places[node * 3 + 2]!);
      if (joint < 0) this.turn(node + 1, parent, rig.turns, node * 4);
      else this.turn(node + 1, parent, pose.turns, joint * 4);
      if (joint === NECK) this.look(node + 1, stance.gaze * 0.4);
      else if (joint === HEAD) this.look(node + 1, stance.gaze * 0.6);
      const arm = arms?.with(joint);
      if (arm) this.reach(rig, arm, joint, stance);
    }
  }

  /** Turns an upper arm towards where its elbow belongs, and a forearm towards the hand's place. */
  private reach({ nodes, parents, places }: Rig, arm: Arm, joint: number, { x, y, z, yaw }: Stance): void {
    const [upper, fore, hand] = [nodes[arm.upper]!, nodes[arm.fore]!, nodes[arm.hand]!];
    if (upper < 0 || fore < 0 || hand < 0 || parents[fore] !== upper || parents[hand] !== fore) return;
    const isUpper = joint === arm.upper;
    const node = (isUpper ? upper : fore) + 1;
    const [cos, sin] = [Math.cos(yaw), Math.sin(yaw)];
    const turned = (way: Vector) => ({
      x: way.x * cos - way.y * sin,
      y: way.x * sin + way.y * cos,
      z: way.z,
    });
    const to = turned(arm.at);
    const way = {
      x: to.x + x - this.places[node * 3]!,
      y: to.y + y - this.places[node * 3 + 1]!,
      z: to.z + z - this.places[node * 3 + 2]!,
    };
    const length = (at: number) => Math.hypot(places[at * 3]!, places[at * 3 + 1]!, places[at * 3 + 2]!);
    const wanted = isUpper ? wayToElbow(way, length(fore), length(hand), turned(arm.elbow)) : way;
    this.point(node, (isUpper ? fore : hand) * 3, places, wanted, arm.share);
  }

  /** Turns a node by the shortest way so that its child lies along `way`; a part of it where `share` says so. */
  private point(node: number, child: number, places: Float32Array, way: Vector, share: number): void {
    const { turns } = this;
    const n = node * 4;
    const from = turnedBy(turns, n, places[child]!, places[child + 1]!, places[child + 2]!);
    const lengths = Math.hypot(from.x, from.y, from.z) * Math.hypot(way.x, way.y, way.z);
    const cos = (from.x * way.x + from.y * way.y + from.z * way.z) / lengths;
    // Nowhere, or straight back, where no way is the shortest.
    if (!(cos > -0.9999)) return;
    const part = share / lengths;
    const x = (from.y * way.z - from.z * way.y) * part;
    const y = (from.z * way.x - from.x * way.z) * part;
    const z = (from.x * way.y - from.y * way.x) * part;
    const w = 1 + cos * share + (1 - share);
    const scale = 1 / Math.sqrt(x * x + y * y + z * z + w * w);
    const [a, b, c, d] = [turns[n]!, turns[n + 1]!, turns[n + 2]!, turns[n + 3]!];
    turns[n] = (w * a + x * d + y * c - z * b) * scale;
    turns[n + 1] = (w * b + y * d + z * a - x * c) * scale;
    turns[n + 2] = (w * c + z * d + x * b - y * a) * scale;
    turns[n + 3] = (w * d - x * a - y * b - z * c) * scale;
  }

  /** The skin's matrices, three rows of four for each handle. With `sleeves` nothing but the arms has any size. */
  writeSkin({ handles, unbind }: Rig, out: Float32Array, sleeves?: Int16Array): void {
    const { places, turns } = this;
    for (let handle = 0; handle < handles.length; handle += 1) {
      const end = sleeves?.[handle] ?? -1;
      if (end >= 0) {
        out.fill(0, handle * 12, handle * 12 + 12);
        for (let row = 0; row < 3; row += 1) out[handle * 12 + row * 4 + 3] = places[(end + 1) * 3 + row]!;
        continue;
      }
      const node = handles[handle]! + 1;
      const x = turns[node * 4]!;
      const y = turns[node * 4 + 1]!;
      const z = turns[node * 4 + 2]!;
      const w = turns[node * 4 + 3]!;
      const at = handle * 12;
      row(
        out,
        at,
        unbind,
        at,
        1 - 2 * (y * y + z * z),
        2 * (x * y - z * w),
        2 * (x * z + y * w),
        places[node * 3]!,
      );
      row(
        out,
        at + 4,
        unbind,
        at,
        2 * (x * y + z * w),
        1 - 2 * (x * x + z * z),
        2 * (y * z - x * w),
        places[node * 3 + 1]!,
      );
      row(
        out,
        at + 8,
        unbind,
        at,
        2 * (x * z - y * w),
        2 * (y * z + x * w),
        1 - 2 * (x * x + y * y),
        places[node * 3 + 2]!,
      );
    }
  }

  /** The world place of every joint; one that the model lacks is where the figure stands. */
  writeJoints({ nodes }: Rig, out: Float32Array): void {
    for (let joint = 0; joint < BONES.length; joint += 1) {
      const from = (nodes[joint]! + 1) * 3;
      out[joint * 3] = this.places[from]!;
      out[joint * 3 + 1] = this.places[from + 1]!;
      out[joint * 3 + 2] = this.places[from + 2]!;
    }
  }

  private ground({ x, y, z, yaw, lean = 0 }: Stance): void {
    const { places, turns } = this;
    places[0] = x;
    places[1] = y;
    places[2] = z;
    // Models stand y-up and look along z; the world is z-up, and yaw 0 looks along −y.
    const tip = Math.PI / 4 + lean / 2;
    turns[0] = Math.cos(yaw / 2) * Math.sin(tip);
    turns[1] = Math.sin(yaw / 2) * Math.sin(tip);
    turns[2] = Math.sin(yaw / 2) * Math.cos(tip);
    turns[3] = Math.cos(yaw / 2) * Math.cos(tip);
  }

  private place(node: number, parent: number, x: number, y: number, z: number): void {
    const { places, turns } = this;
    const p = parent * 4;
    const qx = turns[p]!;
    const qy = turns[p + 1]!;
    const qz = turns[p + 2]!;
    const qw = turns[p + 3]!;
    const tx = 2 * (qy * z - qz * y);
    const ty = 2 * (qz * x - qx * z);
    const tz = 2 * (qx * y - qy * x);
    places[node * 3] = places[parent * 3]! + x + qw * tx + qy * tz - qz * ty;
    places[node * 3 + 1] = places[parent * 3 + 1]! + y + qw * ty + qz * tx - qx * tz;
    places[node * 3 + 2] = places[parent * 3 + 2]! + z + qw * tz + qx * ty - qy * tx;
  }

  /** The parent's turn and then the node's own, which may be of any length. */
  private turn(node: number, parent: number, from: Float32Array, i: number): void {
    const { turns } = this;
    const x = from[i]!;
    const y = from[i + 1]!;
    const z = from[i + 2]!;
    const w = from[i + 3]!;
    const scale = 1 / (Math.sqrt(x * x + y * y + z * z + w * w) || 1);
    const p = parent * 4;
    const px = turns[p]! * scale;
    const py = turns[p + 1]! * scale;
    const pz = turns[p + 2]! * scale;
    const pw = turns[p + 3]! * scale;
    const n = node * 4;
    turns[n] = pw * x + px * w + py * z - pz * y;
    turns[n + 1] = pw * y + py * w + pz * x - px * z;
    turns[n + 2] = pw * z + pz * w + px * y - py * x;
    turns[n + 3] = pw * w - px * x - py * y - pz * z;
  }

  /** Turns a node about the world's upright. */
  private look(node: number, yaw: number): void {
    if (yaw === 0) return;
    const { turns } = this;
    const n = node * 4;
    const sin = Math.sin(yaw / 2);
    const cos = Math.cos(yaw / 2);
    const x = turns[n]!;
    const y = turns[n + 1]!;
    const z = turns[n + 2]!;
    const w = turns[n + 3]!;
    turns[n] = cos * x - sin * y;
    turns[n + 1] = cos * y + sin * x;
    turns[n + 2] = cos * z + sin * w;
    turns[n + 3] = cos * w - sin * z;
  }
}

/** A way on a node's own axes, as it lies in the world. */
function turnedBy(turns: Float32Array, n: number, x: number, y: number, z: number): Vector {
  const [qx, qy, qz, qw] = [turns[n]!, turns[n + 1]!, turns[n + 2]!, turns[n + 3]!];
  const tx = 2 * (qy * z - qz * y);
  const ty = 2 * (qz * x - qx * z);
  const tz = 2 * (qx * y - qy * x);
  return {
    x: x + qw * tx + qy * tz - qz * ty,
    y: y + qw * ty + qz * tx - qx * tz,
    z: z + qw * tz + qx * ty - qy * tx,
  };
}

/** One row of a matrix product; the fourth number is the way. */
function row(
  out: Float32Array,
  to: number,
  m: Float32Array,
  at: number,
  a: number,
  b: number,
  c: number,
  way: number,
) {
  out[to] = a * m[at]! + b * m[at + 4]! + c * m[at + 8]!;
  out[to + 1] = a * m[at + 1]! + b * m[at + 5]! + c * m[at + 9]!;
  out[to + 2] = a * m[at + 2]! + b * m[at + 6]! + c * m[at + 10]!;
  out[to + 3] = a * m[at + 3]! + b * m[at + 7]! + c * m[at + 11]! + way;
}
