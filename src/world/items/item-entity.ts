import { Entity, type Vector } from '../../engine/core';
import type { TriggerMap } from '../../model/actions';
import type { HeldPlace } from '../../model/in-hand';
import type { ItemDocument } from '../../model/item';
import type { SpaceId } from '../../model/same-space';
import { pointOf } from '../../model/spacial';

/** What stands in a room for an item record. */
export abstract class ItemEntity extends Entity {
  dbObject: ItemDocument = {};
  triggers: TriggerMap = {};
  forceInvisible = false;
  /** Where it is when its record names no space. */
  unnamedSpace: SpaceId = 0;
  private lifted = false;
  private bearerIn: (() => SpaceId) | undefined;

  get objectId(): string {
    return this.dbObject.objectId ?? '';
  }

  get name(): string {
    return this.dbObject.name ?? '';
  }

  /** What is carried is where its bearer is. */
  get space(): SpaceId {
    if (this.bearerIn) return this.bearerIn();
    return (this.dbObject.space ?? '') === '' ? this.unnamedSpace : this.dbObject.space!;
  }

  get place(): Readonly<Vector> {
    return this.translation;
  }

  /** Whether a click does anything. */
  get isUseful(): boolean {
    const { onClick, onGrab } = this.triggers;
    return !this.dbObject.static || Boolean(onClick?.length || onGrab?.length);
  }

  /** Whether it asks to be used by whoever stands beside it. Somebody without a word to say is only walked up to. */
  get invites(): boolean {
    return this.isUseful && (this.dbObject.kind !== 'npc' || Boolean(this.triggers.onClick?.length));
  }

  /** Where it is now, as its record would say it. */
  get placeNow(): HeldPlace {
    const { translation, rotation, space } = this;
    return { ...pointOf(translation), rx: rotation.x, ry: rotation.y, rz: rotation.z, space };
  }

  /** Puts it somewhere without a word to anybody, and without a change of its record. */
  placeAt({ x, y, z, rx, ry, rz, size }: Omit<HeldPlace, 'space'>): void {
    this.translateTo(x, y, z);
    this.rotateTo(rx, ry, rz);
    if (size) this.scaleTo(size, size, size);
  }

  /** Stops what it does by itself and stands as its record says, so that it can be posed. */
  rest(): void {}

  /** An action moves it for now: whoever finds it elsewhere finds its seat there, too. */
  posed(): void {}

  /** Somebody carries it: nobody sits on it, and it is in nobody's way. */
  get isLifted(): boolean {
    return this.lifted;
  }

  lift(lifted: boolean, bearerIn?: () => SpaceId): void {
    this.lifted = lifted;
    this.bearerIn = bearerIn;
  }

  /** Takes the record's present state. */
  updateItemFromDb(record: ItemDocument): void {
    this.dbObject = record;
    this.triggers = record.triggers ?? {};
  }
}
