import type { Object3D, PerspectiveCamera, WebGLRenderer } from 'three';
import type { Texture } from '../../../engine/core';
import { Atlas, type Region } from '../../../engine/render/quads/atlas';
import { BatchRow } from '../../../engine/render/quads/batch-row';
import { Pictures, type Place } from '../../../engine/render/quads/pictures';
import { createQuad } from '../../../engine/render/quads/quad';
import { boneOf } from '../body/bones';
import type { Figure } from '../crowd/figure';
import { drawLabel, drawRing, HEIGHT, labelWidth } from './label-art';
import type { Label } from './label';

const HEAD = boneOf('Head') * 3;
/** Metres above the head's joint. */
const ABOVE = 0.32;
/** Names fade out between these distances, in metres. */
const CLEAR = 16;
const GONE = 24;
/** Height on the screen in pixels, from near and from afar. */
const LARGE = 28;
const SMALL = 18;
/** Drawing a text takes about a millisecond. */
const DRAWN_A_FRAME = 2;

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

  constructor(renderer: WebGLRenderer, world: Object3D) {
    this.atlas = new Atlas(renderer);
    this.pictures = new Pictures(this.atlas);
    this.row = new BatchRow(world, true);
  }

  /** `height` is that of the view in pixels. */
  draw(people: Iterable<Labelled>, camera: PerspectiveCamera, height: number, now: number): void {
    const { seen, row } = this;
    this.drawn = 0;
    seen.length = 0;
    for (const one of people) if (one.figure.isDrawn && one.figure.distance < GONE) seen.push(one);
    seen.sort(byDistance);
    const metresAtOne = (2 * Math.tan((camera.fov * Math.PI) / 360)) / camera.zoom / height;
    row.begin();
    for (const { label, figure } of seen) this.place(label, figure, metresAtOne, now);
    row.finish();
    this.atlas.finish();
  }

  /** The graphics card has lost everything. */
  clear(): void {
    this.atlas.dispose();
    this.pictures.clear();
  }

  private place(label: Label, { joints, distance, solidity }: Figure, metresAtOne: number, now: number): void {
    const { quad } = this;
    const far = Math.min(1, distance / CLEAR);
    const pixel = (metresAtOne * distance * (LARGE + (SMALL - LARGE) * far)) / HEIGHT;
    quad.x = joints[HEAD]!;
    quad.y = joints[HEAD + 1]!;
    quad.z = joints[HEAD + 2]! + ABOVE;
    quad.opacity = solidity * Math.min(1, (GONE - distance) / (GONE - CLEAR));
    label.refresh(now);
    const region = label.text ? this.regionOf(label) : undefined;
    const width = region ? label.width : 0;
    if (region) this.push(region, -width / 2, 0, width, HEIGHT, pixel);
    if (region && label.speaks) this.push(this.ringRegion(), -width / 2, 0, HEIGHT, HEIGHT, pixel);
    if (label.status) this.pushPicture(label.status, width / 2 + 4, 8, 40, pixel);
    if (label.emoji) this.pushPicture(label.emoji, -48, region ? HEIGHT + 8 : 0, 96, pixel);
  }

  private pushPicture(picture: Texture, left: number, bottom: number, size: number, pixel: number): void {
    const place = this.pictures.place(picture);
    if (place) this.push(place, left, bottom, size, size, pixel);
  }

  private push(place: Place, left: number, bottom: number, width: number, height: number, pixel: number): void {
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
    label.region = this.atlas.draw(label.width, HEIGHT, (context) => drawLabel(context, label, label.width), region);
    return label.region;
  }

  private ringRegion(): Region {
    if (!this.ring || this.ring.lost) this.ring = this.atlas.draw(HEIGHT, HEIGHT, drawRing);
    return this.ring;
  }
}

const byDistance = (a: Labelled, b: Labelled) => b.figure.distance - a.figure.distance;
