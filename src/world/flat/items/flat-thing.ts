import type { Vector } from '../../../engine/core';
import { blockedBy } from '../../../game/ground';
import type { HeldPlace } from '../../../model/in-hand';
import type { ItemDocument } from '../../../model/item';
import { spaceAt } from '../../../model/room';
import type { SpaceId } from '../../../model/same-space';
import { pointOf } from '../../../model/spacial';
import type { Client } from '../../client/client';
import { ItemEntity } from '../../items/item-entity';
import type { FlatStage } from '../stage';
import type { FlatRecord } from './record';
import type { Footprint } from './stacks';

/** What stands on the tiles of a flat room for a record. */
export abstract class FlatThing extends ItemEntity {
  private readonly at = { x: 0, y: 0, z: 0 };

  constructor(
    protected readonly client: Client,
    protected readonly stage: FlatStage,
  ) {
    super();
    this.keep(() => stage.walls.remove(this));
  }

  get record(): FlatRecord {
    return this.dbObject as FlatRecord;
  }

  /** The one whose tiles it stands on. */
  override get space(): SpaceId {
    const { spaces } = this.client.room;
    return spaces?.length ? spaceAt(spaces, this.record.position ?? {}) : super.space;
  }

  /** In tiles. */
  override get place(): Readonly<Vector> {
    const { at, translation, stage } = this;
    at.x = translation.x / stage.tile;
    at.y = translation.y / stage.tile;
    return at;
  }

  /** Tiles are counted from their corner, and things stand on their middle. */
  override get placeNow(): HeldPlace {
    const { translation: at, stage, space } = this;
    const [x, y, z] = [at.x / stage.tile - 0.5, at.y / stage.tile - 0.5, at.z / stage.tile];
    return { ...super.placeNow, x, y, z, space };
  }

  override placeAt({ x, y, z }: Omit<HeldPlace, 'space'>): void {
    const { tile } = this.stage;
    this.translateTo((x + 0.5) * tile, (y + 0.5) * tile, z * tile);
  }

  /** What it takes up, in tiles. */
  get footprint(): Footprint {
    const { x, y } = this.placeNow;
    const { dimension } = this.record;
    return { x, y, width: dimension?.x || 1, depth: dimension?.y || 1, height: dimension?.z || 1 };
  }

  /** How far up the screen it reaches, in scene units. */
  abstract readonly height: number;

  override updateItemFromDb(record: ItemDocument): void {
    const { tile, walls } = this.stage;
    const before = JSON.stringify(this.record.position);
    super.updateItemFromDb(record);
    const { x, y, z } = pointOf(record.position);
    // What has moved by itself stays where it is.
    if (before !== JSON.stringify(record.position))
      this.translateTo((x + 0.5) * tile, (y + 0.5) * tile, z * tile);
    walls.put(this, blockedBy(record));
  }
}
