import type { ItemDocument } from '../../../model/item';
import { placeByPointer, type Preview } from '../../editing/placing';
import type { Client } from '../../client/client';
import { FlatThing } from '../items/flat-thing';
import { Item2D } from '../items/item-2d';
import { sideViewOf } from '../items/look';
import { stackHeight } from '../items/stacks';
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
  }

  follow() {
    const { client, stage, thing } = this;
    const { x, y } = tileUnderPointer(client, stage);
    const others = [...client.things.all].filter((one) => one instanceof FlatThing);
    const z = stackHeight(
      { x, y },
      others.map(({ footprint }) => footprint),
    );
    thing.placeAt({ ...thing.placeNow, x, y, z });
    return { position: { x, y, z }, orientation: this.orientation, space: client.visit.mySpace };
  }

  show(isSeen: boolean): void {
    if (isSeen) this.thing.show();
    else this.thing.hide();
  }

  turn(): void {
    // What has a picture of one side can only be mirrored.
    if (this.stage.isometric || !sideViewOf(this.record)) this.orientation *= -1;
    else this.orientation -= Math.PI / 2;
    this.thing.updateItemFromDb(this.look);
  }

  remove(): void {
    this.thing.destroy();
  }

  /** It is in nobody's way, and nobody sits on it yet. */
  private get look(): ItemDocument {
    return { ...this.record, collision: false, triggers: {}, orientation: this.orientation };
  }
}
