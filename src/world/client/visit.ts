import { Emitter } from '../../engine/core';
import type { ActionParam } from '../../model/actions';
import type { CompanyDocument } from '../../model/company';
import type { ItemDocument } from '../../model/item';
import type { Decoration, DeliveredRoom, SpaceTransition } from '../../model/room';
import { sameSpace, type SpaceId } from '../../model/same-space';

export interface VisitEvents {
  /** The own user has moved to another space of the room. */
  space: [space: SpaceId, before: SpaceId];
  itemAdded: [item: ItemDocument];
  itemChanged: [item: ItemDocument];
  itemRemoved: [item: ItemDocument];
  /** A decoration has been put into the room, or is another one now. */
  objectChanged: [object: Decoration];
  /** An entry of the room's media lists is another one now. */
  mediaChanged: [];
  /** The panorama room has another picture. */
  photosChanged: [];
}

/** A thing in use: since when, in milliseconds. */
export interface ActiveObject {
  objectId: string;
  start: number;
  name: string;
}

/** The room being visited, the own user's space in it, and the things that stand in it. */
export class Visit extends Emitter<VisitEvents> {
  room: DeliveredRoom = { id: '' };
  /** Whose room it is, once that is known. */
  company?: CompanyDocument;
  /** The thing that the user is busy with, and the task board that they have opened. */
  activeObject?: ActiveObject;
  trelloObject?: ActiveObject;
  /** The way that the user last took out of a panorama, and the panorama. */
  lastTransition?: { transition: SpaceTransition; space: SpaceId };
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

  /** An item that is told to be elsewhere now. Where that doesn't say in which space, it is the user's own. */
  changeItem(item: ItemDocument): void {
    this.putItem(item.space === '' ? { ...item, space: this.mySpace } : item);
  }

  removeItem(objectId: string | undefined): void {
    const items = this.room.userItens ?? [];
    const at = items.findIndex((item) => item.objectId === objectId);
    const [item] = at < 0 ? [] : items.splice(at, 1);
    const objects = this.room.roomObjects ?? [];
    const place = objects.findIndex((object) => String(object.objectId) === objectId);
    const [object] = place < 0 ? [] : objects.splice(place, 1);
    if (item || object) this.emit('itemRemoved', item ?? { objectId });
  }

  /** Takes a decoration's present state. Decorations stand in the room's own record, where older ones were no items. */
  putObject(object: Decoration): void {
    const item = this.userItens.find(({ objectId }) => objectId === String(object.objectId));
    if (item) return this.putItem({ ...item, ...(object as ItemDocument) });
    const objects = (this.room.roomObjects ??= []);
    const at = objects.findIndex(({ objectId }) => String(objectId) === String(object.objectId));
    if (at < 0) objects.push(object);
    else objects[at] = object;
    this.emit('objectChanged', object);
  }

  /** Other parameters for an item or a decoration. */
  putParam(id: string, param: ActionParam): void {
    const item = this.userItens.find(({ objectId }) => objectId === id);
    const object = this.room.roomObjects?.find(({ objectId }) => String(objectId) === id);
    if (item) this.putItem({ ...item, param });
    else if (object) this.putObject({ ...object, param });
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
