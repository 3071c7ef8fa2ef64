/*
 * Gives each item record of a flat room its thing on the stage's foreground, and asks the figures
 * and items among them for their pictures again when the room's media change. Older decorations
 * are first read as items, so both take the same path.
 */
import { clickAction } from '../../../model/actions';
import type { ItemDocument } from '../../../model/item';
import type { Client } from '../../client/client';
import { showThings } from '../../items/show-things';
import { NPCContainer2D } from '../npcs/npc-2d';
import type { FlatStage } from '../stage';
import { Ball } from './ball';
import type { FlatThing } from './flat-thing';
import { Item2D } from './item-2d';
import { asItem } from './record';

/** Shows everything that stands in a flat room: its items, and its older decorations. */
export function showFlatThings(client: Client, stage: FlatStage): void {
  const { visit, things } = client;
  const make = (record: ItemDocument): FlatThing => {
    // One sits on it, whatever else it may be.
    if (clickAction(record)?.kind === 'sittable') return new Item2D(client, stage, record);
    // A sittable record never gets this far: even one of kind npc or ball has become an Item2D
    // above, so the order of these checks matters.
    if (record.kind === 'npc') return new NPCContainer2D(client, stage, record);
    return record.kind === 'ball' ? new Ball(client, stage, record) : new Item2D(client, stage, record);
  };
  const end = showThings(client, {
    make: (record) => make(record).mount(stage.foreground),
    read: (decoration) => asItem(decoration) as ItemDocument,
  });
  const renewed = visit.on('mediaChanged', () => {
    for (const thing of things.all)
      if (thing instanceof Item2D || thing instanceof NPCContainer2D) thing.renew();
  });
  stage.keep(() => {
    visit.off(renewed);
    end();
  });
}
