import type { Object3D, PerspectiveCamera, WebGLRenderer } from 'three';
import type { Texture } from '../../../engine/core';
import { Atlas, type Region } from '../../../engine/render/quads/atlas';
import { BatchRow } from '../../../engine/render/quads/batch-row';
import { Pictures, type Place } from '../../../engine/render/quads/pictures';
import { createQuad } from '../../../engine/render/quads/quad';
import type { Figure } from '../crowd/figure';
import { drawLabel, drawRing, HEIGHT, labelWidth } from './label-art';
import type { Label } from './label';
import { Layout } from './layout';

/** Metres above the head's joint. */
const ABOVE = 0.32;
/** Names fade out between these distances, in metres. */
const CLEAR = 16;
const GONE = 24;
/** Height on the screen in pixels, from near and from afar. */
const LARGE = 28;
const SMALL = 18;
/** Drawing a text takes about a millisecond. */
const DRAWN_A_FRAME = 3;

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
  private readonly atlas: Atlas;
  private readonly pictures: Pictures;
  private readonly row: BatchRow;
  private readonly quad = createQuad();
  private readonly seen: Labelled[] = [];
  private ring: Region | undefined;
  private drawn = 0;
  private time = 0;
  private readonly layout = new Layout();

  constructor(renderer: WebGLRenderer, world: Object3D) {
    this.atlas = new Atlas(renderer);
    this.pictures = new Pictures(this.atlas);
    this.row = new BatchRow(world, true);
  }

  draw(people: Iterable<Labelled>, camera: PerspectiveCamera, view: View, now: number): void {
    const { seen, row, layout } = this;
    const ease = 1 - Math.exp((this.time - now) / EASE);
    this.time = now;
    this.drawn = 0;
    seen.length = 0;
    for (const one of people) if (one.figure.isDrawn && one.figure.distance < GONE) seen.push(one);
    seen.sort(byImportance);
    layout.begin();
    for (const { label, figure } of seen) {
      const { x, y, z } = figure.head;
      const pixels = (LARGE + (SMALL - LARGE) * Math.min(1, figure.distance / CLEAR)) / HEIGHT;
      label.refresh(now);
      label.box.width = label.width * pixels;
      label.box.height = HEIGHT * pixels;
      const hasRoom = label.text !== '' && layout.place(label, x, y, z + ABOVE, camera, view);
      label.visible += ((hasRoom ? 1 : 0) - label.visible) * ease;
    }
    const metres = (2 * Math.tan((camera.fov * Math.PI) / 360)) / camera.zoom / view.height;
    row.begin();
    for (let i = seen.length - 1; i >= 0; i -= 1) this.place(seen[i]!, metres);
    row.finish();
    this.atlas.finish();
  }

  /** The graphics card has lost everything. */
  clear(): void {
    this.atlas.dispose();
    this.pictures.clear();
  }

  /** `metres` is the size of a pixel one metre away. */
  private place({ label, figure: { head, distance, opacity } }: Labelled, metres: number): void {
    const { quad } = this;
    const { text, visible, status, emoji, speaks } = label;
    const pixel = (label.box.height / HEIGHT) * metres * distance;
    const fade = opacity * Math.min(1, (GONE - distance) / (GONE - CLEAR));
    quad.x = head.x;
    quad.y = head.y;
    quad.z = head.z + ABOVE;
    quad.opacity = fade * visible;
    const region = text && visible > 0.02 ? this.regionOf(label) : undefined;
    const half = label.width / 2;
    if (region) {
      this.push(region, -half, 0, label.width, HEIGHT, pixel);
      if (speaks) this.push(this.ringRegion(), -half, 0, HEIGHT, HEIGHT, pixel);
      if (status) this.pushPicture(status, half + 4, 8, 40, pixel);
    }
    quad.opacity = fade;
    if (emoji) this.pushPicture(emoji, -36, region ? HEIGHT + 8 : 0, 72, pixel);
  }

  private pushPicture(picture: Texture, left: number, bottom: number, size: number, pixel: number): void {
    const place = this.pictures.place(picture);
    if (place) this.push(place, left, bottom, size, size, pixel);
  }

  private push(
    place: Place,
    left: number,
    bottom: number,
    width: number,
    height: number,
    pixel: number,
  ): void {
    const { quad } = this;
    quad.texture = place.texture;
    quad.u = place.u;
    quad.v = place.v;
    quad.uSize = place.uSize;
    quad.vSize = place.vSize;
    quad.left = left * pixel;
    quad.bottom = bottom * pixel;
    quad.width = width * pixel;
    quad.height = height * pixel;
    this.row.push(quad);
  }

  private regionOf(label: Label): Region | undefined {
    const { region } = label;
    if (region && !region.lost && !label.stale) return region;
    if (this.drawn === DRAWN_A_FRAME) return region?.lost ? undefined : region;
    this.drawn += 1;
    label.stale = false;
    label.width = labelWidth(label);
    label.region = this.atlas.draw(label.width, HEIGHT, (context) => drawLabel(context, label, label.width));
    return label.region;
  }

  private ringRegion(): Region {
    if (!this.ring || this.ring.lost) this.ring = this.atlas.draw(HEIGHT, HEIGHT, drawRing);
    return this.ring;
  }
}

/** The nearest first; who says something is heard over others. */
const byImportance = (a: Labelled, b: Labelled) => weight(a) - weight(b);
const weight = ({ label, figure }: Labelled) => figure.distance - (label.isSaid ? SAID : 0);
