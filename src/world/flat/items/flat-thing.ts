import { Entity, type Vector } from '../../../engine/core';
import { blockedBy } from '../../../game/ground';
import { triggersOf, type TriggerMap } from '../../../model/actions';
import type { ItemDocument } from '../../../model/item';
import { spaceAt } from '../../../model/room';
import type { SpaceId } from '../../../model/same-space';
import { pointOf } from '../../../model/spacial';
import type { Client } from '../../client/client';
import type { Thing } from '../../items/kinds';
import type { FlatStage } from '../stage';
import type { FlatRecord } from './record';

/** What stands on the tiles of a flat room for a record. */
export abstract class FlatThing extends Entity implements Thing {
  record: FlatRecord = {};
  triggers: TriggerMap = {};
  private readonly at = { x: 0, y: 0, z: 0 };

  constructor(
    protected readonly client: Client,
    protected readonly stage: FlatStage,
  ) {
    super();
    this.keep(() => stage.walls.remove(this));
  }

  get dbObject(): ItemDocument {
    return this.record as ItemDocument;
  }

  get objectId(): string {
    return this.record.objectId ?? '';
  }

  get name(): string {
    return this.record.name ?? '';
  }

  /** The one whose tiles it stands on. */
  get space(): SpaceId {
    const { spaces } = this.client.room;
    return spaces?.length ? spaceAt(spaces, this.record.position ?? {}) : (this.record.space ?? 0);
  }

  /** In tiles. */
  get place(): Readonly<Vector> {
    const { at, translation, stage } = this;
    at.x = translation.x / stage.tile;
    at.y = translation.y / stage.tile;
    return at;
  }

  get isUseful(): boolean {
    return !this.record.static || Boolean(this.triggers.onClick?.length);
  }

  /** How far up the screen it reaches, in scene units. */
  abstract readonly height: number;

  updateItemFromDb(record: ItemDocument): void {
    const { tile, walls } = this.stage;
    const before = JSON.stringify(this.record.position);
    this.record = record;
    this.triggers = triggersOf(record);
    const { x, y, z } = pointOf(record.position);
    // What has moved by itself stays where it is.
    if (before !== JSON.stringify(record.position))
      this.translateTo((x + 0.5) * tile, (y + 0.5) * tile, z * tile);
    walls.put(this, blockedBy(record));
  }
}
