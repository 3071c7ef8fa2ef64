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
/** Where there is no room over a head the name goes up by a row or two, unless there are many: they would hide the world. */
const ROWS = 3;
const FEW = 8;

const point = new Vector3();

/** Keeps names readable in a crowd: of those that would cover each other, the one that came first stays in place. */
export class Layout {
  private readonly taken: Label[] = [];
  private cards: readonly Box[] = [];

  /** No name moves up onto a card that somebody reads. */
  begin(cards: readonly Box[] = []): void {
    this.taken.length = 0;
    this.cards = cards;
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
    return this.claim(label, this.taken.length < FEW ? ROWS : 1);
  }

  /** Takes the place where the label's box is, or one in the rows above it. False when others have them all. */
  claim(label: Label, rows = 1): boolean {
    const { box } = label;
    for (let row = 0; row < rows; row += 1) {
      // Who is up comes down only into a wide gap: else names would tremble.
      const isClear = row === 0 || !this.cards.some((card) => cover(box, card, 0));
      if (isClear && this.isFree(box, row < label.row ? -OVERLAP : OVERLAP)) {
        label.row = row;
        this.taken.push(label);
        return true;
      }
      box.y += box.height;
    }
    return false;
  }

  private isFree(box: Box, overlap: number): boolean {
    for (const { box: other } of this.taken) if (cover(box, other, overlap)) return false;
    return true;
  }
}

/** `overlap` is the part of the smaller one that may lie on the other. */
export function cover(a: Box, b: Box, overlap: number): boolean {
  const wide = Math.min(a.x + a.width, b.x + b.width) - Math.max(a.x, b.x);
  const high = Math.min(a.y + a.height, b.y + b.height) - Math.max(a.y, b.y);
  return wide > overlap * Math.min(a.width, b.width) && high > overlap * Math.min(a.height, b.height);
}
