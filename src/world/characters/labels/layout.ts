import { Vector3, type Camera } from 'three';
import type { Label } from './label';

/** A label's place on the screen, in pixels. */
export interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** Names may touch, but not cover each other. */
const OVERLAP = 0.15;

const point = new Vector3();

/** Keeps names readable in a crowd: of two that would cover each other, the one that came first is shown. */
export class Layout {
  private readonly taken: Label[] = [];

  begin(): void {
    this.taken.length = 0;
  }

  /** Finds room for a label over a place in the world; `size` is the view in pixels. False when there is none. */
  place(
    label: Label,
    x: number,
    y: number,
    z: number,
    camera: Camera,
    size: { width: number; height: number },
  ): boolean {
    const { box } = label;
    point.set(x, y, z).project(camera);
    box.x = ((point.x + 1) / 2) * size.width - box.width / 2;
    box.y = ((point.y + 1) / 2) * size.height;
    for (const { box: other } of this.taken) if (cover(box, other)) return false;
    this.taken.push(label);
    return true;
  }
}

function cover(a: Box, b: Box): boolean {
  const wide = Math.min(a.x + a.width, b.x + b.width) - Math.max(a.x, b.x);
  const high = Math.min(a.y + a.height, b.y + b.height) - Math.max(a.y, b.y);
  return wide > OVERLAP * Math.min(a.width, b.width) && high > OVERLAP * Math.min(a.height, b.height);
}
