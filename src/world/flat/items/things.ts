import type { ItemDocument } from '../../../model/item';
import type { Decoration, DeliveredRoom } from '../../../model/room';
import { Nearby } from '../../actions';
import type { Client } from '../../client/client';
import { NPCContainer2D } from '../npcs/npc-2d';
import type { FlatStage } from '../stage';
import { Ball } from './ball';
import type { FlatThing } from './flat-thing';
import { Item2D } from './item-2d';
import { asItem } from './record';

/** Everything that stands in a flat room, by object id: its items as the visit tells them, and its decorations. */
export class FlatThings {
  readonly all = new Map<string, FlatThing>();
  private readonly nearby: Nearby;

  constructor(
    private readonly client: Client,
    private readonly stage: FlatStage,
    room: DeliveredRoom,
  ) {
    const { visit } = client;
    const heard = [
      visit.on('itemAdded', (item) => this.put(item)),
      visit.on('itemChanged', (item) => this.put(item)),
      visit.on('itemRemoved', ({ objectId = '' }) => this.remove(objectId)),
      visit.on('objectChanged', (object) => this.putObject(object)),
      visit.on('mediaChanged', () => this.renew()),
    ];
    this.nearby = new Nearby(client);
    stage.keep(() => {
      for (const listener of heard) visit.off(listener);
      this.nearby.end();
      for (const objectId of [...this.all.keys()]) this.remove(objectId);
    });
    for (const object of room.roomObjects ?? []) this.putObject(object);
    for (const item of visit.userItens) this.put(item);
  }

  private putObject(object: Decoration): void {
    this.put(asItem(object) as ItemDocument);
  }

  /** One record that can't be shown leaves the others alone. */
  private put(record: ItemDocument): void {
    const objectId = record.objectId ?? record.id ?? '';
    const known = this.all.get(objectId);
    try {
      // Of another kind it is another thing.
      if (known && known.record.kind === record.kind) known.updateItemFromDb(record);
      else {
        this.remove(objectId);
        this.all.set(objectId, this.make(record).mount(this.stage.foreground));
      }
      this.nearby.watch(this.all.get(objectId)!);
    } catch (error) {
      console.error('This thing could not be shown.', record, error);
    }
  }

  private make(record: ItemDocument): FlatThing {
    const { client, stage } = this;
    // One sits on it, whatever else it may be.
    if (record.action === 'sittable') return new Item2D(client, stage, record);
    if (record.kind === 'npc') return new NPCContainer2D(client, stage, record);
    return record.kind === 'ball' ? new Ball(client, stage, record) : new Item2D(client, stage, record);
  }

  private remove(objectId: string): void {
    const thing = this.all.get(objectId);
    if (!thing) return;
    this.nearby.forget(thing);
    thing.destroy();
    this.all.delete(objectId);
  }

  private renew(): void {
    for (const thing of this.all.values()) if (thing instanceof Item2D) thing.renew();
  }
}
