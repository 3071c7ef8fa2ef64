import { Emitter } from '../../engine/core';
import type { CompanyDocument } from '../../model/company';
import type { ItemDocument } from '../../model/item';
import type { DeliveredRoom } from '../../model/room';
import { sameSpace, type SpaceId } from '../../model/same-space';

export interface VisitEvents {
  /** The own user has moved to another space of the room. */
  space: [space: SpaceId, before: SpaceId];
  itemAdded: [item: ItemDocument];
  itemChanged: [item: ItemDocument];
  itemRemoved: [item: ItemDocument];
  /** An entry of the room's media lists is another one now. */
  mediaChanged: [];
  /** The panorama room has another picture. */
  photosChanged: [];
}

/** The room being visited, the own user's space in it, and the things that stand in it. */
export class Visit extends Emitter<VisitEvents> {
  room: DeliveredRoom = { id: '' };
  /** Whose room it is, once that is known. */
  company?: CompanyDocument;
  /** The thing that the user is busy with. */
  activeObject?: { objectId: string; start: number; name: string };
  /** The own user stands in the room. On the way to another one they are nowhere. */
  placed = false;
  private space: SpaceId = 0;

  get mySpace(): SpaceId {
    return this.space;
  }

  set mySpace(space: SpaceId) {
    const before = this.space;
    this.space = space;
    if (!sameSpace(before, space)) this.emit('space', space, before);
  }

  /** The room's objects, kept true whatever is added, changed, removed and put back. */
  get userItens(): readonly ItemDocument[] {
    return this.room.userItens ?? [];
  }

  /** Takes an item's present state. Telling the same thing twice changes nothing. */
  putItem(item: ItemDocument): void {
    const items = (this.room.userItens ??= []);
    const at = items.findIndex(({ objectId }) => objectId === item.objectId);
    if (at < 0) {
      items.push(item);
      this.emit('itemAdded', item);
    } else {
      items[at] = item;
      this.emit('itemChanged', item);
    }
  }

  removeItem(objectId: string | undefined): void {
    const items = this.room.userItens ?? [];
    const at = items.findIndex((item) => item.objectId === objectId);
    const [item] = at < 0 ? [] : items.splice(at, 1);
    if (item) this.emit('itemRemoved', item);
  }

  /** The things of a whole room told anew: only the differences are told on. */
  compareItems(items: readonly ItemDocument[]): void {
    const ids = new Set(items.map(({ objectId }) => objectId));
    for (const { objectId } of [...this.userItens]) if (!ids.has(objectId)) this.removeItem(objectId);
    for (const item of items) {
      const known = this.userItens.find(({ objectId }) => objectId === item.objectId);
      if (!known || JSON.stringify(known) !== JSON.stringify(item)) this.putItem(item);
    }
  }
}
