import type { Object3D, PerspectiveCamera, WebGLRenderer } from 'three';
import { vector } from '../../../engine/core';
import type { Figure } from '../crowd/figure';
import { HEIGHT } from './label-art';
import type { Label } from './label';
import { LabelRow } from './label-row';
import { Layout, type Box } from './layout';

/** Metres above the head's joint. */
const ABOVE = 0.32;
/** Names fade out between these distances, in metres. */
const CLEAR = 16;
const GONE = 24;
/** Height on the screen in pixels, from near and from afar. */
const LARGE = 28;
const SMALL = 18;

/** Milliseconds in which names give way to each other. */
const EASE = 120;
/** A line just said counts as if its speaker stood so much nearer. */
const SAID = 8;

/** Size of the view in pixels. */
interface View {
  readonly width: number;
  readonly height: number;
}

export interface Labelled {
  readonly label: Label;
  readonly figure: Figure;
}

/** Draws the names, lines and signs over all heads in one go. */
export class Labels {
  private readonly row: LabelRow;
  private readonly seen: Labelled[] = [];
  private readonly spot = vector();
  private time = 0;
  private readonly layout = new Layout();

  constructor(renderer: WebGLRenderer, world: Object3D) {
    this.row = new LabelRow(renderer, world, true);
  }

  /** `cards` are the texts that hang in the world, in pixels of the screen. */
  draw(
    people: Iterable<Labelled>,
    camera: PerspectiveCamera,
    view: View,
    now: number,
    cards?: readonly Box[],
  ): void {
    const { seen, row, layout } = this;
    const ease = 1 - Math.exp((this.time - now) / EASE);
    this.time = now;
    seen.length = 0;
    for (const one of people)
      // A name comes with its body.
      if (one.figure.isDrawn && !one.figure.isNew && !one.figure.armsOnly && one.figure.distance < GONE)
        seen.push(one);
      else one.label.visible = 0;
    seen.sort(byImportance);
    layout.begin(cards);
    for (const { label, figure } of seen) {
      const { x, y, z } = figure.head;
      const pixels = (LARGE + (SMALL - LARGE) * Math.min(1, figure.distance / CLEAR)) / HEIGHT;
      label.refresh(now);
      label.box.width = label.width * pixels;
      label.box.height = HEIGHT * pixels;
      const hasRoom = label.text !== '' && layout.place(label, x, y, z + ABOVE, camera, view);
      label.visible += ((hasRoom ? 1 : 0) - label.visible) * ease;
      label.raised += (label.row - label.raised) * ease;
    }
    const metres = (2 * Math.tan((camera.fov * Math.PI) / 360)) / camera.zoom / view.height;
    row.begin();
    for (let i = seen.length - 1; i >= 0; i -= 1) this.place(seen[i]!, metres);
    row.finish();
  }

  /** The graphics card has lost everything. */
  clear(): void {
    this.row.clear();
  }

  /** `metres` is the size of a pixel one metre away. */
  private place({ label, figure: { head, distance, solidity } }: Labelled, metres: number): void {
    const { spot } = this;
    spot.x = head.x;
    spot.y = head.y;
    spot.z = head.z + ABOVE;
    const fade = solidity * Math.min(1, (GONE - distance) / (GONE - CLEAR));
    this.row.add(label, spot, (label.box.height / HEIGHT) * metres * distance, fade);
  }
}

/** The nearest first; who says something is heard over others. */
const byImportance = (a: Labelled, b: Labelled) => weight(a) - weight(b);
const weight = ({ label, figure }: Labelled) => figure.distance - (label.isSaid ? SAID : 0);
