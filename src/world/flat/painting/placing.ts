/*
 * Shows a half-transparent thing that follows the pointer over the tiles while somebody chooses
 * where to put it. follow() both moves the preview and returns the place, orientation and space.
 */
import type { Tile, Vector } from '../../../engine/core';
import type { ItemDocument } from '../../../model/item';
import { placeByPointer, type Preview } from '../../editing/placing';
import type { Client } from '../../client/client';
import { Item2D } from '../items/item-2d';
import { sideViewOf } from '../items/look';
import { putDown } from '../items/put-down';
import type { FlatPart } from '../room';
import type { FlatStage } from '../stage';
import { tileUnderPointer } from '../under-pointer';

/** Puts things onto the tiles. */
export const placeThings: FlatPart = (client, stage) =>
  placeByPointer(client, (thing) => new PreviewOnTiles(client, stage, thing));

class PreviewOnTiles implements Preview {
  private readonly thing: Item2D;
  /** Things look into a corner of their tile. */
  private orientation = Math.PI / 4;

  constructor(
    private readonly client: Client,
    private readonly stage: FlatStage,
    private readonly record: ItemDocument,
  ) {
    this.thing = new Item2D(client, stage, this.look).mount(stage.foreground);
    this.thing.opacity = 0.7;
    // Stays set until remove(), which must therefore be called for every preview.
    stage.furnishes = true;
  }

  follow() {
    const { client, stage, thing } = this;
    const position = this.fit(tileUnderPointer(client, stage));
    // Spreading the present place first keeps whatever the new position doesn't name.
    thing.placeAt({ ...thing.placeNow, ...position });
    return { position, orientation: this.orientation, space: client.visit.mySpace };
  }

  fit(tile: Tile): Vector {
    // Rounds down to whole tiles: 3.7 becomes 3, and -0.2 becomes -1.
    return putDown(this.client, this.stage, this.look, { x: Math.floor(tile.x), y: Math.floor(tile.y) });
  }

  show(isSeen: boolean): void {
    if (isSeen) this.thing.show();
    else this.thing.hide();
  }

  /**
   * Mirroring swaps between PI/4 and -PI/4. A quarter turn goes on to -3PI/4 and further down; the
   * angle is not wrapped.
   */
  turn(): void {
    // What has a picture of one side can only be mirrored.
    if (this.stage.isometric || !sideViewOf(this.record)) this.orientation *= -1;
    else this.orientation -= Math.PI / 2;
    // look is built anew on each reading, so the thing has to be given it again after a turn.
    this.thing.updateItemFromDb(this.look);
  }

  remove(): void {
    this.thing.destroy();
    this.stage.furnishes = false;
  }

  /** It is in nobody's way, and nobody sits on it yet. */
  private get look(): ItemDocument {
    return { ...this.record, collision: false, triggers: {}, orientation: this.orientation };
  }
}
