import { BoxGeometry, Group, Mesh, MeshLambertMaterial, type Object3D } from 'three';
import type { Entity, Vector } from '../../engine/core';
import { boneOf } from '../characters/body/bones';
import type { Figure } from '../characters/crowd/figure';

const HAND = boneOf('RightHand') * 3;
const ELBOW = boneOf('RightForeArm') * 3;
/** From the wrist to where the hand closes, in metres. */
const PALM = 0.07;
/** Milliseconds of a swing, and of the body's answer to a blow. */
const SWING = 620;
const REELS = 480;
/** How far a body tips back then, in radians. */
const BACK = 0.24;

/** Where the wrist is from the soles, how far the blade leans forward from upright, and the body with it. */
interface Guard extends Vector {
  blade: number;
  lean: number;
}
const ON_GUARD: Guard = { x: -0.16, y: -0.42, z: 1.14, blade: 0.45, lean: 0.04 };
/** A swing: over the shoulder, down before the other's chest, and back on guard. `at` is the part of its time. */
const STROKE: readonly (Guard & { at: number })[] = [
  { ...ON_GUARD, at: 0 },
  { x: -0.4, y: -0.04, z: 1.62, blade: -0.7, lean: -0.06, at: 0.32 },
  { x: 0.08, y: -0.62, z: 1.08, blade: 1.7, lean: 0.2, at: 0.55 },
  { x: 0.06, y: -0.55, z: 1, blade: 1.8, lean: 0.16, at: 0.7 },
  { ...ON_GUARD, at: 1 },
];

const blade = new BoxGeometry(0.07, 0.025, 0.8).translate(0, 0, 0.48);
const guard = new BoxGeometry(0.24, 0.05, 0.05).translate(0, 0, 0.08);
const grip = new BoxGeometry(0.035, 0.03, 0.16);
const wood = new MeshLambertMaterial({ color: '#d8a15e' });
const red = new MeshLambertMaterial({ color: '#c9341c' });

interface Fencer {
  readonly sword: Object3D;
  readonly pose: Guard;
  /** Milliseconds since a swing began, and since a blow. */
  swung: number;
  reeled: number;
  isFighting: boolean;
}

/** Whoever fights is on guard with a wooden sword, before whom they fight. */
export class Swords {
  private readonly fencers = new Map<Figure, Fencer>();

  constructor(private readonly scene: Entity) {}

  begin(): void {
    for (const fencer of this.fencers.values()) fencer.isFighting = false;
  }

  /** Somebody fights in this step. */
  fence(figure: Figure, delta: number): void {
    const { stance } = figure;
    const fencer = this.fencers.get(figure) ?? this.arm(figure);
    const { pose } = fencer;
    fencer.isFighting = true;
    fencer.swung += delta;
    fencer.reeled += delta;
    strokeAt(Math.min(1, fencer.swung / SWING), pose);
    const reels = Math.min(1, fencer.reeled / REELS);
    stance.lean = pose.lean - BACK * Math.sin(Math.PI * reels ** 0.5);
    figure.hold(pose);
    figure.reach(undefined);
  }

  swing(figure: Figure | undefined): void {
    const fencer = figure && this.fencers.get(figure);
    if (fencer && fencer.swung > SWING) fencer.swung = 0;
  }

  /** They were hit. */
  reel(figure: Figure | undefined): void {
    const fencer = figure && this.fencers.get(figure);
    if (fencer) fencer.reeled = 0;
  }

  /** Whoever has walked away has given the sword back. */
  finish(): void {
    for (const [figure, { isFighting, sword }] of this.fencers) {
      if (isFighting) continue;
      figure.stance.lean = 0;
      sword.removeFromParent();
      this.fencers.delete(figure);
    }
  }

  clear(): void {
    this.begin();
    this.finish();
  }

  /** Puts the swords into the hands, where those are in this picture. Who wasn't drawn yet has none. */
  pose(): void {
    for (const [{ joints, hidden, stance }, { sword, pose }] of this.fencers) {
      const [x = 0, y = 0, z = 0] = joints.subarray(HAND, HAND + 3);
      const [dx, dy, dz] = [x - joints[ELBOW]!, y - joints[ELBOW + 1]!, z - joints[ELBOW + 2]!];
      const part = PALM / (Math.hypot(dx, dy, dz) || 1);
      sword.visible = !hidden && z !== 0;
      sword.position.set(x + dx * part, y + dy * part, z + dz * part);
      sword.rotation.set(pose.blade + (stance.lean ?? 0), 0, stance.yaw, 'ZXY');
    }
  }

  private arm(figure: Figure): Fencer {
    const sword = new Group().add(new Mesh(blade, wood), new Mesh(guard, red), new Mesh(grip, red));
    (this.scene.model() as Object3D).add(sword);
    const fencer = {
      sword,
      pose: { ...ON_GUARD },
      swung: Infinity,
      reeled: Infinity,
      isFighting: true,
    };
    this.fencers.set(figure, fencer);
    return fencer;
  }
}

function strokeAt(part: number, out: Guard): void {
  const next = Math.max(
    1,
    STROKE.findIndex(({ at }) => at >= part),
  );
  const [from, to] = [STROKE[next - 1]!, STROKE[next]!];
  const way = (part - from.at) / (to.at - from.at);
  const share = way * way * (3 - 2 * way);
  for (const key of ['x', 'y', 'z', 'blade', 'lean'] as const)
    out[key] = from[key] + (to[key] - from[key]) * share;
}
