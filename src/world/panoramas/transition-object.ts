import { Box3, Euler, Group, Quaternion, Sprite, Vector3, type Object3D } from 'three';
import { Entity, type Vector } from '../../engine/core';
import { writeMediaReference } from '../../model/media-reference';
import type { RoomPicture, SpaceTransition } from '../../model/room';
import { pointOf } from '../../model/spacial';
import { createObject } from '../items/creators';
import type { RoomModels } from '../items/room-models';
import { disposeModel } from '../rooms/model-loader';
import type { Marker, MarkerKit } from './marker';

const UP = new Vector3(0, 0, 1);
/** Its name hangs over a marker in the marker's own size, and so many metres over the picture that stands for one. */
const OVER_MARKER = 0.75;
const OVER_PICTURE = 0.35;

/** What all markers of a room share. */
export interface MarkerGround {
  /** Where the user stands: markers keep their distance. */
  readonly feet: Readonly<Vector>;
  readonly kit: MarkerKit;
  readonly models: RoomModels;
}

/** A marker on the floor of a picture that leads to another one. */
export class TransitionObject extends Entity {
  static override readonly classId = 'TransitionObject';
  isPointedAt = false;
  /** The user edits it, and has it in their hand. */
  isChosen = false;
  isHeld = false;
  private marker: Marker | undefined;
  private icon: Group | undefined;
  private iconTop = 0;

  constructor(
    public position: SpaceTransition,
    public target: RoomPicture,
    private readonly ground: MarkerGround,
  ) {
    super();
    this.build();
    this.arrange();
  }

  get name(): string {
    return this.position.name || this.target.picture.name || '';
  }

  /** Metres from its place up to its name. */
  get nameHeight(): number {
    return this.icon ? this.iconTop * this.scale.y + OVER_PICTURE : OVER_MARKER * this.scale.z;
  }

  /** Takes an edited record. */
  updateTransition(record: SpaceTransition): void {
    const { media } = this.position;
    this.position = record;
    if (record.media !== media) this.build();
    this.arrange();
  }

  override update(delta: number, time: number): void {
    this.place();
    if (!this.marker) return;
    this.marker.isChosen = this.isChosen;
    this.marker.animate(this.isPointedAt && !this.isChosen, delta, time);
  }

  override destroy(): void {
    this.clear();
    super.destroy();
  }

  private arrange(): void {
    const { r, rx = 0, ry = 0, rz = 0, sx, sy, sz } = this.position;
    if (r) this.rotateTo(0, 0, r);
    else this.rotateTo(rx, ry, rz);
    if (sx) this.scaleTo(sx, sy || sx, sz || sx);
    this.place();
    // A marker that nobody has turned points to where it leads.
    const { x, y } = pointOf(this.position);
    if (this.isTurned) this.marker?.pointTo(0, 1);
    else this.marker?.pointTo(x, y);
  }

  /** As it is seen: the arrow of a marker that nobody has turned points somewhere by itself. */
  lookOf({ quaternion }: Object3D): Euler {
    const pointed = new Quaternion().setFromAxisAngle(UP, this.marker?.pointed ?? 0);
    return new Euler().setFromQuaternion(pointed.premultiply(quaternion));
  }

  private get isTurned(): boolean {
    const { r, rx, ry, rz } = this.position;
    return Boolean(r || rx || ry || rz);
  }

  private place(): void {
    const { feet } = this.ground;
    const { translation: at } = this;
    const { x, y, z } = pointOf(this.position);
    if (at.x !== feet.x + x || at.y !== feet.y + y || at.z !== feet.z + z)
      this.translateTo(feet.x + x, feet.y + y, feet.z + z);
  }

  private build(): void {
    this.clear();
    const { media } = this.position;
    if (media === undefined || media === '') this.takeMarker();
    else void this.takeIcon(media);
  }

  private takeMarker(): void {
    this.marker = this.ground.kit.make();
    this.model(this.marker);
  }

  /** One of the room's pictures: upright towards the user, unless somebody has turned it. */
  private async takeIcon(media: NonNullable<SpaceTransition['media']>): Promise<void> {
    const thumbnail = writeMediaReference({ kind: 'i3d', id: String(media) });
    const icon = await createObject({ thumbnail, static: this.isTurned }, this.ground.models).catch(
      () => undefined,
    );
    if (this.destroyed || this.position.media !== media) return;
    if (icon) {
      // The icon has a size of its own beside the entity's.
      this.iconTop = topOf(icon);
      this.icon = new Group().add(icon);
      this.model(this.icon);
    } else {
      this.takeMarker();
      this.arrange();
    }
  }

  private clear(): void {
    this.model(null);
    this.marker = undefined;
    if (this.icon) disposeModel(this.icon);
    this.icon = undefined;
  }
}

/** One that faces the user stands on its place, others hang there by their middle. */
function topOf(picture: Object3D): number {
  const [upright] = picture.children;
  if (upright instanceof Sprite) return upright.scale.y * (1 - upright.center.y);
  return new Box3().setFromObject(picture).getSize(new Vector3()).y / 2;
}
