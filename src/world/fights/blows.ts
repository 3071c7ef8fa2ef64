import { CanvasTexture, Sprite, SpriteMaterial, SRGBColorSpace, type Object3D } from 'three';
import { Entity, type Vector } from '../../engine/core';
import type { Client } from '../client/client';
import { drawStar } from './star';

/** Milliseconds that a blow is seen, how far it rises, and where on the body it is; in metres. */
const SEEN = 900;
const RISES = 0.5;
const CHEST = 1.25;
const PIXELS = 256;
const LOOKS = { hit: { colour: '#ffb61e', size: 0.46 }, beaten: { colour: '#f5f7ff', size: 1.5 } } as const;
/** A hit is seen beside the body, which it would hide: so much of its own width. */
const ASIDE = 1;

interface Known {
  points: number;
  at: Vector;
}

/** Everybody sees who is hit, how hard, and who has lost. */
export class Blows {
  private readonly known = new WeakMap<object, Known>();
  private readonly bursts = new Set<Entity>();

  constructor(private readonly client: Client) {}

  /** Tells whether somebody was hit since the last time. `by` is where the other stands. */
  watch(one: object, points: number, { x, y, z }: Readonly<Vector>, by?: Readonly<Vector>): boolean {
    const before = this.known.get(one);
    this.known.set(one, { points, at: { x, y, z } });
    if (!before || before.points === points) return false;
    const lost = before.points - points;
    // Whoever is beaten begins anew, with all their points.
    if (lost < 0) this.burst(before.at, 'beaten', '💫');
    else this.burst({ x, y, z }, 'hit', `−${Math.max(1, Math.round(lost))}`, by);
    return lost > 0;
  }

  clear(): void {
    for (const burst of this.bursts) burst.destroy();
  }

  /** 1 for whoever stands to the right of the other, as the user sees them, and -1 to the left. */
  private sideOf(one: Readonly<Vector>, other: { x: number; y: number }): number {
    const { cameraAngleX: yaw } = this.client.view;
    return Math.cos(yaw) * (one.x - other.x) + Math.sin(yaw) * (one.y - other.y) < 0 ? 1 : -1;
  }

  private burst({ x, y, z }: Vector, kind: keyof typeof LOOKS, words: string, by?: Readonly<Vector>): void {
    const { colour, size } = LOOKS[kind];
    const map = new CanvasTexture(star(colour, words));
    map.colorSpace = SRGBColorSpace;
    const material = new SpriteMaterial({ map, depthTest: false, toneMapped: false });
    const burst = new Entity().translateTo(x, y, z + CHEST);
    const sprite = new Sprite(material);
    if (by) sprite.center.x += ASIDE * this.sideOf(by, { x, y });
    burst.model(sprite as Object3D);
    burst.scaleTo(size, size, 1).mount(this.client.mainScene);
    this.bursts.add(burst);
    burst.keep(() => {
      this.bursts.delete(burst);
      map.dispose();
      material.dispose();
    });
    let age = 0;
    burst.addBehaviour((_one, delta) => {
      age += delta / SEEN;
      const grown = size * (0.7 + 0.5 * Math.min(1, age));
      burst.translateTo(x, y, z + CHEST + RISES * Math.sqrt(age));
      burst.scaleTo(grown, grown, 1);
      material.opacity = Math.min(1, 2 * (1 - age));
      if (age >= 1) burst.destroy();
    });
  }
}

/** A cartoon's burst with a few letters in it. */
function star(colour: string, words: string): HTMLCanvasElement {
  const canvas = document.createElement('canvas');
  canvas.width = canvas.height = PIXELS;
  const pen = canvas.getContext('2d')!;
  pen.translate(PIXELS / 2, PIXELS / 2);
  drawStar(pen, PIXELS, colour);
  Object.assign(pen, { textAlign: 'center', textBaseline: 'middle', fillStyle: '#c9341c', lineWidth: 14 });
  pen.font = `800 ${0.34 * PIXELS}px 'Gabarito Variable', sans-serif`;
  pen.strokeText(words, 0, 6);
  pen.fillText(words, 0, 6);
  return canvas;
}
