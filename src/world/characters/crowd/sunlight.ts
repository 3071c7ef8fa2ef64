import type { DirectionalLight, Object3D } from 'three';
import type { Vector } from '../../../engine/core';
import type { Figure } from './figure';

/** How far one can look from a point in a direction before something stands there. */
export type Clearance = (from: Vector, direction: Vector, far: number) => number;

const FAR = 60;
/** Metres around the chest: the light of a leafy tree comes in spots. */
const AROUND = 0.25;
/** Share of the difference made up by each look, and how quickly it shows, a second. */
const LEARNS = 0.5;
const EASE = 4;

/**
 * Who stands in the sun. Rooms have their light painted on, so a look towards the sun tells whether somebody is in
 * the shade: one look a frame, everybody in turn.
 */
export class Sunlight {
  /** Towards the sun. Without one light falls from above, and everybody is in the shade. */
  readonly direction: Vector = { x: 0, y: 0, z: 1 };
  private shines = false;
  private readonly known = new WeakMap<Figure, number>();
  private turns: Iterator<Figure> | undefined;

  constructor(
    private readonly world: Object3D,
    private readonly clearance: Clearance,
  ) {}

  step(figures: ReadonlySet<Figure>, seconds: number): void {
    this.find();
    const turn = (this.turns ??= figures.values()).next();
    if (turn.done) this.turns = undefined;
    else if (turn.value.isDrawn) this.look(turn.value);
    const ease = 1 - Math.exp(-EASE * seconds);
    for (const figure of figures) figure.sun += ((this.known.get(figure) ?? figure.sun) - figure.sun) * ease;
  }

  private look(figure: Figure): void {
    const { x, y, z } = figure.stance;
    const stray = () => (Math.random() * 2 - 1) * AROUND;
    const from = { x: x + stray(), y: y + stray(), z: z + 1.2 + stray() };
    const lit = this.shines && this.clearance(from, this.direction, FAR) >= FAR ? 1 : 0;
    const before = this.known.get(figure);
    this.known.set(figure, before === undefined ? lit : before + (lit - before) * LEARNS);
  }

  private find(): void {
    const sun = this.world.children.find((child) => (child as DirectionalLight).isDirectionalLight);
    this.shines = sun !== undefined;
    const { x, y, z } = sun?.position ?? { x: 0, y: 0, z: 1 };
    const length = Math.hypot(x, y, z) || 1;
    this.direction.x = x / length;
    this.direction.y = y / length;
    this.direction.z = z / length;
  }
}
