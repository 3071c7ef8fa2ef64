import { BoxGeometry, Group, Mesh, MeshLambertMaterial, type Object3D } from 'three';
import type { Entity } from '../../engine/core';
import { boneOf } from '../characters/body/bones';
import type { Figure } from '../characters/crowd/figure';

const HAND = boneOf('RightHand') * 3;
/** Milliseconds of a swing. */
const SWING = 420;
/** How far the blade leans forward at rest and at the end of a swing, in radians from upright. */
const REST = 0.35;
const DOWN = 2.1;

const blade = new BoxGeometry(0.07, 0.025, 0.8).translate(0, 0, 0.48);
const guard = new BoxGeometry(0.24, 0.05, 0.05).translate(0, 0, 0.08);
const grip = new BoxGeometry(0.035, 0.03, 0.16);
const wood = new MeshLambertMaterial({ color: '#d8a15e' });
const red = new MeshLambertMaterial({ color: '#c9341c' });

interface Sword {
  readonly object: Object3D;
  /** Milliseconds since the swing began. */
  swung: number;
  isHeld: boolean;
}

/** Wooden swords in the hands of whoever stands where one fights. */
export class Swords {
  private readonly swords = new Map<Figure, Sword>();

  constructor(private readonly scene: Entity) {}

  begin(): void {
    for (const sword of this.swords.values()) sword.isHeld = false;
  }

  give(figure: Figure, delta: number): void {
    const sword = this.swords.get(figure) ?? this.carve(figure);
    const { object } = sword;
    const { joints, stance, hidden } = figure;
    const [x = 0, y = 0, z = 0] = joints.subarray(HAND, HAND + 3);
    sword.isHeld = true;
    sword.swung += delta;
    // Before the figure was drawn there is no hand.
    object.visible = !hidden && z !== 0;
    object.position.set(x, y, z);
    const part = Math.min(1, sword.swung / SWING);
    const lean = REST + (DOWN - REST) * Math.sin(Math.PI * part ** 0.6);
    object.rotation.set(lean, 0, stance.yaw, 'ZXY');
  }

  swing(figure: Figure | undefined): void {
    const sword = figure && this.swords.get(figure);
    if (sword && sword.swung > SWING) sword.swung = 0;
  }

  /** Whoever has walked away has given the sword back. */
  finish(): void {
    for (const [figure, { isHeld, object }] of this.swords) {
      if (isHeld) continue;
      object.removeFromParent();
      this.swords.delete(figure);
    }
  }

  clear(): void {
    this.begin();
    this.finish();
  }

  private carve(figure: Figure): Sword {
    const object = new Group().add(new Mesh(blade, wood), new Mesh(guard, red), new Mesh(grip, red));
    (this.scene.model() as Object3D).add(object);
    const sword = { object, swung: Infinity, isHeld: true };
    this.swords.set(figure, sword);
    return sword;
  }
}
