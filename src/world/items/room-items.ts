import type { ItemDocument } from '../../model/item';
import { viewOf, type DeliveredRoom } from '../../model/room';
import { findSpace, sameSpace } from '../../model/same-space';
import { Nearby } from '../actions';
import type { Client } from '../client/client';
import { BaseItem } from './base-item';
import { placeInPicture } from './in-picture';
import { makerOf, type MakeThing, type Thing } from './kinds';
import { RoomModels } from './room-models';

const makeItem: MakeThing = (client, models, record) => new BaseItem(client, models, record);

/** Everything that stands in a 3D room, by object id, as the visit's list of things tells it. */
export class RoomItems {
  readonly instancedItens = new Map<string, Thing>();
  private readonly nearby: Nearby;
  private models: RoomModels;
  private readonly ends: (() => void)[] = [];

  constructor(
    private readonly client: Client,
    private readonly room: DeliveredRoom,
  ) {
    const { visit, engine } = client;
    this.models = new RoomModels(room);
    const heard = [
      visit.on('itemAdded', (item) => this.put(item)),
      visit.on('itemChanged', (item) => this.put(item)),
      visit.on('itemRemoved', ({ objectId = '' }) => this.remove(objectId)),
      visit.on('mediaChanged', () => this.renew()),
      visit.on('space', () => this.showSpaces()),
    ];
    const stepped = engine.on('stepped', (delta) => this.models.step(delta));
    this.nearby = new Nearby(client);
    this.ends.push(() => {
      for (const listener of heard) visit.off(listener);
      engine.off(stepped);
      this.nearby.end();
    });
    for (const item of visit.userItens) this.put(item);
  }

  release(): void {
    for (const end of this.ends) end();
    this.clear();
  }

  private put(record: ItemDocument): void {
    const { objectId = '' } = record;
    const known = this.instancedItens.get(objectId);
    // Of another kind it is another thing.
    if (known && known.dbObject.kind === record.kind) {
      known.updateItemFromDb(record);
      this.settle(known);
      return;
    }
    this.remove(objectId);
    const make = makerOf(record.kind);
    if (make === null) return;
    try {
      const thing = (make ?? makeItem)(this.client, this.models, record).mount(this.client.mainScene);
      this.instancedItens.set(objectId, thing);
      this.client.display.picker.add(thing);
      this.settle(thing);
    } catch (error) {
      console.error('This thing could not be made.', record, error);
    }
  }

  private remove(objectId: string): void {
    const thing = this.instancedItens.get(objectId);
    if (!thing) return;
    this.nearby.forget(thing);
    thing.destroy();
    this.instancedItens.delete(objectId);
  }

  private settle(thing: Thing): void {
    if (viewOf(this.room) === 'photo') placeInPicture(thing, this.instancedItens.values());
    this.nearby.watch(thing);
    this.showIn(thing);
  }

  /** Another picture or model of the room's lists: what shows it has to fetch it. */
  private renew(): void {
    this.clear();
    this.models = new RoomModels(this.room);
    for (const item of this.client.visit.userItens) this.put(item);
  }

  private clear(): void {
    for (const objectId of [...this.instancedItens.keys()]) this.remove(objectId);
    this.models.release();
  }

  private showSpaces(): void {
    for (const thing of this.instancedItens.values()) this.showIn(thing);
  }

  /** Things are seen from their own space and from those that look into it. */
  private showIn(thing: Thing): void {
    const { mySpace } = this.client.visit;
    const seen = findSpace(this.room.background3d, mySpace)?.transitions ?? [];
    const isSeen = sameSpace(thing.space, mySpace) || seen.some(({ idx }) => sameSpace(idx, thing.space));
    if (isSeen && !thing.forceInvisible) thing.show();
    else thing.hide();
  }
}
