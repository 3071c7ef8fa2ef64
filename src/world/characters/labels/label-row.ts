/*
 * Turns labels into quads that are drawn together. A frame runs from `begin` through one `add` for
 * each label to `finish`. Names are drawn as pictures into an atlas and kept there until they are
 * stale or lost, and only a few are drawn anew in a frame. Signs and health bars come from loaded
 * sheets, and all pieces of a label share one quad that is filled again for each.
 */
import type { WebGLRenderer } from 'three';
import type { Texture, Vector } from '../../../engine/core';
import { Atlas, type Region } from '../../../engine/render/quads/atlas';
import { BatchRow } from '../../../engine/render/quads/batch-row';
import { Pictures, type Place } from '../../../engine/render/quads/pictures';
import { cellQuad, createQuad } from '../../../engine/render/quads/quad';
import { drawLabel, drawRing, HEIGHT, labelWidth } from './label-art';
import type { Label } from './label';

/** The health bar, in pixels of the labels. */
const BAR = { width: 130, height: 26 } as const;
/** Drawing a text takes about a millisecond. */
const DRAWN_A_FRAME = 2;

/** Draws labels with their signs into a scene, all in one go. */
export class LabelRow {
  private readonly atlas: Atlas;
  private readonly pictures: Pictures;
  private readonly row: BatchRow;
  /**
   * Place and opacity stay in it from one piece of a label to the next, so `add` sets them before
   * it pushes anything.
   */
  private readonly quad = createQuad();
  private ring: Region | undefined;
  private drawn = 0;

  constructor(renderer: WebGLRenderer, ...row: ConstructorParameters<typeof BatchRow>) {
    this.atlas = new Atlas(renderer);
    this.pictures = new Pictures(this.atlas);
    this.row = new BatchRow(...row);
  }

  begin(): void {
    this.drawn = 0;
    this.row.begin();
  }

  finish(): void {
    this.row.finish();
    this.atlas.finish();
  }

  /** Hangs a label with its lower edge on a place of the scene; `pixel` is the size there of one pixel of its picture. */
  add(label: Label, { x, y, z }: Readonly<Vector>, pixel: number, opacity: number): void {
    const { quad } = this;
    const { text, visible, status, emoji, speaks } = label;
    quad.x = x;
    quad.y = y;
    quad.z = z;
    quad.opacity = opacity * visible;
    // A name that has all but faded out takes none of the drawings allowed in a frame.
    const region = text && visible > 0.02 ? this.regionOf(label) : undefined;
    // Read only after `regionOf`, which may have measured the label anew.
    const half = label.width / 2;
    const foot = label.raised * HEIGHT;
    if (region) {
      this.push(region, -half, foot, label.width, HEIGHT, pixel);
      if (speaks) this.push(this.ringRegion(), -half, foot, HEIGHT, HEIGHT, pixel);
      if (status) this.pushPicture(status, half + 4, foot + 8, 40, pixel);
    }
    // Signs and health stay in full view when the name has to give way, so `visible` no longer
    // counts from here on.
    quad.opacity = opacity;
    // With a name that is not raised the bar starts at 56 + 8 = 64 and the emoji above it at 64 +
    // 26 + 8 = 98. Without a name both move down to fill the gap.
    let bottom = region ? foot + HEIGHT + 8 : 0;
    if (this.pushHealth(label, bottom, pixel)) bottom += BAR.height + 8;
    if (emoji) this.pushPicture(emoji, -36, bottom, 72, pixel);
  }

  /** The graphics card has lost everything. */
  clear(): void {
    this.atlas.dispose();
    this.pictures.clear();
  }

  dispose(): void {
    this.clear();
    this.row.dispose();
  }

  private pushPicture(picture: Texture, left: number, bottom: number, size: number, pixel: number): void {
    const place = this.pictures.place(picture);
    if (place) this.push(place, left, bottom, size, size, pixel);
  }

  private pushHealth({ health: { sheet, cell } }: Label, bottom: number, pixel: number): boolean {
    const place = sheet && this.pictures.place(sheet);
    // The cell is already set in the quad here, so only the box follows: `push` would put the
    // whole sheet in its place.
    if (!place || !cellQuad(this.quad, sheet, cell, place)) return false;
    this.box(-BAR.width / 2, bottom, BAR.width, BAR.height, pixel);
    return true;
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
    this.box(left, bottom, width, height, pixel);
  }

  /**
   * Measures come in pixels of the label's picture and leave in units of the scene: at a `pixel`
   * of 0.005 a height of 56 becomes 0.28.
   */
  private box(left: number, bottom: number, width: number, height: number, pixel: number): void {
    const { quad } = this;
    quad.left = left * pixel;
    quad.bottom = bottom * pixel;
    quad.width = width * pixel;
    quad.height = height * pixel;
    this.row.push(quad);
  }

  private regionOf(label: Label): Region | undefined {
    const { region } = label;
    if (region && !region.lost && !label.stale) return region;
    // When the frame's drawings are used up, an old picture stays up a little longer, and a label
    // without a usable one goes nameless. Five new labels are thus complete after three frames.
    if (this.drawn === DRAWN_A_FRAME) return region?.lost ? undefined : region;
    this.drawn += 1;
    label.stale = false;
    label.width = labelWidth(label);
    label.region = this.atlas.draw(label.width, HEIGHT, (context) => drawLabel(context, label, label.width));
    return label.region;
  }

  /**
   * One ring serves everybody who speaks, and is not counted among the frame's drawings.
   */
  private ringRegion(): Region {
    if (!this.ring || this.ring.lost) this.ring = this.atlas.draw(HEIGHT, HEIGHT, drawRing);
    return this.ring;
  }
}
