import type { DirectionalLight, Object3D } from 'three';
import type { Vector } from '../../../engine/core';
import type { Figure } from './figure';

/** How far one can look from a point in a direction before something stands there. */
export type Clearance = (from: Vector, direction: Vector, far: number) => number;

const FAR = 60;
/** Metres around the chest: the light of a leafy tree comes in spots. */
const AROUND = 0.25;
/** How quickly it shows, a second. */
const EASE = 4;
/** Metres. Whoever moves less than that stands where they stood, and after so many looks only every so many turns brings one. */
const STAYS = 0.2;
const ENOUGH = 8;

/** What is known of somebody at a place: how many looks have found the sun there. */
interface Known {
  x: number;
  y: number;
  looks: number;
  share: number;
}

/**
 * Who stands in the sun. Rooms have their light painted on, so a look towards the sun tells whether somebody is in
 * the shade: one look a frame, everybody in turn.
 */
export class Sunlight {
  /** Towards the sun. Without one light falls from above, and everybody is in the shade. */
  readonly direction: Vector = { x: 0, y: 0, z: 1 };
  private shines = false;
  private readonly known = new WeakMap<Figure, Known>();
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
    for (const figure of figures)
      figure.sun += ((this.known.get(figure)?.share ?? figure.sun) - figure.sun) * ease;
  }

  private look(figure: Figure): void {
    const { x, y, z } = figure.stance;
    let known = this.known.get(figure);
    const stays = known && Math.hypot(x - known.x, y - known.y) < STAYS;
    if (stays && (known!.looks += 1) > ENOUGH && known!.looks % ENOUGH) return;
    const stray = () => (Math.random() * 2 - 1) * AROUND;
    const from = { x: x + stray(), y: y + stray(), z: z + 1.2 + stray() };
    const lit = this.shines && this.clearance(from, this.direction, FAR) >= FAR ? 1 : 0;
    if (!known) this.known.set(figure, (known = { x, y, looks: 1, share: lit }));
    else if (!stays) Object.assign(known, { x, y, looks: 1 });
    known.share += (lit - known.share) / (1 + Math.min(known.looks, ENOUGH));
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
