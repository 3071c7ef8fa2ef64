import { Animation, Entity, Sprite, Text, type Texture } from '../../../engine/core';
import { SIDE_METRE } from '../../../model/furniture';
import type { ItemDocument } from '../../../model/item';
import type { Client } from '../../client/client';
import { shadow } from '../people/shadow';
import type { FlatStage, SitSpot } from '../stage';
import { FlatThing } from './flat-thing';
import type { FlatRecord } from './record';
import { lookOf, sideViewOf, sizeOf, type SideView } from './look';
import { Outline } from './outline';
import { sitSpotsOf } from './seats';

/** The point of a picture that lies on the middle of the tile: a little above the lower edge. */
const FOOT = 0.9;
/** Parts of the picture's width. */
const SHADOW = 0.9;

/** A thing or decoration of a flat room, shown by its picture. */
export class Item2D extends FlatThing {
  static override readonly classId: string = 'Item2D';
  private readonly sprite = new Sprite(null).origin(0.5, FOOT);
  private readonly animation = this.addComponent(Animation);
  /** What lies on the ground keeps things from floating. */
  private readonly ground = new Entity().mount(this);
  private seats = new Map<string, SitSpot>();
  private texture: Texture | undefined;
  private view: SideView | undefined;
  private shines = false;
  private outline: Outline | undefined;

  constructor(client: Client, stage: FlatStage, record: ItemDocument) {
    super(client, stage);
    this.ground.depth = -1;
    this.updateItemFromDb(record);
    this.keep(() => this.leaveSeats());
  }

  /** Those who click a seat that the room's own picture shows mean the tile. */
  override get isUseful(): boolean {
    return super.isUseful && this.record.kind !== 'sittable';
  }

  get height(): number {
    if (this.paint !== this.sprite) return this.stage.tile;
    return this.view ? this.view.height * this.stage.tile : this.sprite.height * FOOT;
  }

  shine(on: boolean): void {
    this.shines = on;
    this.outline?.destroy();
    const { texture } = this.sprite;
    this.outline =
      on && texture && this.paint === this.sprite
        ? new Outline(this.sprite, texture, this.stage.tile).mount(this)
        : undefined;
  }

  override updateItemFromDb(record: ItemDocument): void {
    super.updateItemFromDb(record);
    this.leaveSeats();
    const { isometric, sittables, tile } = this.stage;
    this.view = isometric ? undefined : sideViewOf(this.record);
    this.seats = sitSpotsOf({ ...this.record, triggers: this.triggers }, tile, this.view?.seat);
    for (const [place, spot] of this.seats) sittables.set(place, spot);
    this.renew();
  }

  /** The room's pictures may be others now. What could not be fetched leaves the one before. */
  renew(): void {
    const { gameTexture } = this.stage;
    const texture = this.view
      ? gameTexture.load(this.view)
      : gameTexture.ofThing(this.record as ItemDocument);
    this.texture = texture;
    if (!texture) {
      this.ground.paint = null;
      this.write();
    } else
      texture.whenLoaded(() => {
        if (texture !== this.texture) return;
        if (!texture.failed) this.wear(texture);
        else if (this.paint !== this.sprite) this.write();
      });
  }

  /** Things without a picture may have words, and one whose picture can't be had has its name. */
  private write(): void {
    const { text, thumbnail } = this.record;
    const words = text || (thumbnail && this.name);
    this.paint = words ? paper(words, this.stage.tile) : null;
    if (this.outline) this.shine(this.shines);
  }

  private wear(texture: Texture): void {
    const { sprite, animation, record, stage } = this;
    const { view } = this;
    const { cell, mirrored, played } = view ? { ...ONLY, ...view } : lookOf(record, texture.cells);
    const { width, height } = view
      ? sideSize(view, texture, stage.tile)
      : sizeOf(record, texture, stage.tile);
    this.paint = sprite;
    texture.overlay = stage.light;
    sprite.texture = texture;
    sprite.cell = cell;
    sprite.size(width, height);
    const lies = isRug(record);
    // Sides are drawn around the middle of the thing's foot.
    sprite.origin(0.5, lies || view ? 0.5 : FOOT);
    this.depth = lies ? -1 : 0;
    this.ground.paint = lies ? null : view ? shadowUnder(view, stage.tile) : shadow(width * SHADOW);
    this.scaleTo(mirrored ? -1 : 1, 1, 1);
    animation.stop();
    if (played) animation.define('run', played.cells, played.rate).select('run');
    if (this.shines) this.shine(true);
  }

  private leaveSeats(): void {
    const { sittables } = this.stage;
    // Another seat may have taken the tile meanwhile.
    for (const [place, spot] of this.seats) if (sittables.get(place) === spot) sittables.delete(place);
  }
}

const ONLY = { cell: 1, played: undefined } as const;

function sideSize({ scale }: SideView, { cellWidth, cellHeight }: Texture, tile: number) {
  const unit = (scale * tile) / SIDE_METRE;
  return { width: cellWidth * unit, height: cellHeight * unit };
}

/** A little larger than what stands on it. */
function shadowUnder({ foot }: SideView, tile: number): Sprite {
  return shadow(0).size((foot.width * 1.25 + 0.2) * tile, (foot.depth * 1.35 + 0.25) * tile);
}

/** One walks over it, and everything else stands on it. */
const isRug = ({ dimension: { x = 0, z = 1 } = {} }: FlatRecord) => x > 1 && z < 0.1;

function paper(text: string, tile: number): Text {
  const look = {
    font: `600 ${0.32 * tile}px 'Gabarito Variable', sans-serif`,
    colour: '#3a2a1e',
    backgroundColour: '#fff4dd',
    padding: 0.16 * tile,
    radius: 0.08 * tile,
  };
  return new Text(text, look).origin(0.5, 1);
}
