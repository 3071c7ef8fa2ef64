import type { Object3D } from 'three';
import { placeOnScreen, vector, type Entity } from '../../../engine/core';
import type { Label } from '../../characters/labels/label';
import { HEIGHT } from '../../characters/labels/label-art';
import { LabelRow } from '../../characters/labels/label-row';
import { cover, Layout } from '../../characters/labels/layout';
import type { Client } from '../../client/client';
import { cardsSeen } from '../cards';
import type { FlatStage } from '../stage';
import type { Character2D } from './character-2d';

/** Above the soles, in tiles: whoever sits is smaller. */
const ABOVE = 2.2;
const SEATED = 1.85;
/** Pixels of the screen: names stay readable however far the view is away. */
const SMALLEST = 20;
const LARGEST = 28;
/** Milliseconds in which names give way to each other. */
const EASE = 120;
/** Where a face is under the place of its name, and how wide and high, in tiles. */
const FACE = { below: 0.1, size: 0.55 } as const;
/** Pixels of a name that stay on either side of its own head. */
const KEPT = 14;
/** Drawn after everything else in the room. */
const LAST = 100_000;

/** A user or a character of the room. */
export interface Named extends Entity {
  readonly label: Label;
  readonly character: Character2D;
  readonly isSelf: boolean;
  readonly sits: boolean;
  /** Tiles above the soles that something else takes up. */
  readonly above?: number;
}

/** Draws names, lines and signs over all heads, as large on the screen from near as from afar. */
export class Names {
  private readonly row: LabelRow;
  private readonly layout = new Layout();
  private readonly seen: Named[] = [];
  private readonly head = vector();
  private time = 0;
  /** Whoever the pointer is on shows their name first of all. */
  pointed: Named | undefined;

  constructor(
    private readonly client: Client,
    private readonly stage: FlatStage,
  ) {
    const { display } = client;
    this.row = new LabelRow(display.renderer, stage.scene.model() as Object3D, false, LAST);
    const restored = display.on('restored', () => this.row.clear());
    stage.keep(() => {
      display.off(restored);
      this.row.dispose();
    });
  }

  draw(people: Iterable<Named>): void {
    const { seen, row, layout, client } = this;
    const now = client.engine.time;
    const ease = 1 - Math.exp((this.time - now) / EASE);
    this.time = now;
    seen.length = 0;
    // A name comes with its body.
    for (const one of people) if (!one.hidden && !one.character.isNew) seen.push(one);
    seen.sort((a, b) => this.weight(a) - this.weight(b));
    layout.begin();
    const cards = cardsSeen(client, this.stage);
    for (const one of seen) {
      const { label } = one;
      label.refresh(now);
      this.locate(one);
      label.aside += (this.offFaces(one) - label.aside) * ease;
      label.box.x += label.aside;
      // What somebody reads goes before names, though not before what is said.
      const isInWay = !label.isSaid && cards.some((card) => cover(label.box, card, 0));
      const hasRoom = label.text !== '' && !isInWay && layout.claim(label);
      label.visible += ((hasRoom ? 1 : 0) - label.visible) * ease;
    }
    const { labels } = this.stage;
    labels.length = 0;
    for (const { label } of seen) if (label.visible > 0.5) labels.push(label.box);
    row.begin();
    for (let i = seen.length - 1; i >= 0; i -= 1) this.place(seen[i]!);
    row.finish();
  }

  private get zoom(): number {
    return this.stage.view.camera.scale.x;
  }

  private get high(): number {
    return Math.min(LARGEST, Math.max(SMALLEST, LARGEST * this.zoom));
  }

  /** The label's box, in pixels of the view. */
  private locate(one: Named): void {
    const { stage, zoom, high } = this;
    const { box, width } = one.label;
    const { x, y } = this.headOf(one);
    const { camera } = stage.view;
    box.width = (width * high) / HEIGHT;
    box.height = high;
    box.x = (x - camera.translation.x) * zoom - box.width / 2;
    box.y = (camera.translation.y - y) * zoom;
  }

  /** How far a name goes aside, in pixels, where it would lie on the face of somebody who stands behind. */
  private offFaces(one: Named): number {
    const { stage, zoom, seen } = this;
    const { box } = one.label;
    const { camera } = stage.view;
    const metre = stage.tile * zoom;
    const size = FACE.size * metre;
    const middle = box.x + box.width / 2;
    for (const other of seen) {
      if (other === one) continue;
      const { x, y } = this.headOf(other);
      const top = (camera.translation.y - y) * zoom - FACE.below * metre;
      if (box.y >= top || box.y + box.height <= top - size) continue;
      const away = (x - camera.translation.x) * zoom - middle;
      const covered = (box.width + size) / 2 - Math.abs(away);
      if (covered > 0 && covered < box.width / 2 - KEPT) return away > 0 ? -covered : covered;
    }
    return 0;
  }

  private place(one: Named): void {
    const head = this.headOf(one);
    head.x += one.label.aside / this.zoom;
    // The drawn world has y upwards.
    head.y = -head.y;
    this.row.add(one.label, head, this.high / HEIGHT / this.zoom, Math.max(0.4, one.opacity));
  }

  private headOf(one: Named) {
    const head = placeOnScreen(one.character, this.head);
    head.y -= (one.sits ? SEATED : (one.above ?? ABOVE)) * this.stage.tile;
    return head;
  }

  /** Those near the own user come first; who says something is heard over them. */
  private weight(one: Named): number {
    const { label, translation: place, isSelf } = one;
    if (one === this.pointed) return -3;
    if (label.isSaid) return -2;
    if (isSelf) return -1;
    const { at } = this.client.pose;
    const { tile } = this.stage;
    return Math.hypot(place.x / tile - at.x, place.y / tile - at.y);
  }
}
