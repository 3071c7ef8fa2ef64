import { Entity, type Vector } from '../../engine/core';
import { triggersOf, type TriggerMap } from '../../model/actions';
import type { ItemDocument } from '../../model/item';
import type { SpaceId } from '../../model/same-space';

/** What stands in a room for an item record. */
export abstract class ItemEntity extends Entity {
  dbObject: ItemDocument = {};
  triggers: TriggerMap = {};
  forceInvisible = false;

  get objectId(): string {
    return this.dbObject.objectId ?? '';
  }

  get name(): string {
    return this.dbObject.name ?? '';
  }

  get space(): SpaceId {
    return this.dbObject.space ?? 0;
  }

  get place(): Readonly<Vector> {
    return this.translation;
  }

  /** Whether a click does anything. */
  get isUseful(): boolean {
    return !this.dbObject.static || Boolean(this.triggers.onClick?.length);
  }

  /** Takes the record's present state. */
  updateItemFromDb(record: ItemDocument): void {
    this.dbObject = record;
    this.triggers = triggersOf(record);
  }
}
